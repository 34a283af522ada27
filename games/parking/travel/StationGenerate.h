#pragma once
#include "framework/ui/UI.h"

namespace Proj_Tavik {

/// Between the table's places on the map and the scene. The map is seen by a flat camera that is tilted by 45 degrees.
struct TravelMap {
    static constexpr float Unit = 70;                    // of the map to one of the world, across
    static constexpr float Down = 49.4975f;              // the same away from the viewer
    static constexpr float LegHeight = 600;              // a country: ten stations
    static constexpr float Left = -420, FirstRow = 150;  // where the first station lies on the plane of the stations

    static float WorldZ(float mapY) { return (FirstRow - mapY) / Down; }
    static float MapY(float worldZ) { return FirstRow - worldZ * Down; }
    static constexpr int Begin = -1;  // the marker before the first station
    /// Where a station lies in the table; nothing for one that the table lacks.
    static Vec2 PlaceOf(int station);
};

/// A station on the map, with the way to the next one.
class StationItemInfo : public BaseItem {
public:
    void SetData(int station);

private:
    Outlet<SceneObject> Img_progress{this, "Img_progress"}, Start{this, "Start"};
    Outlet<SceneObject> Later{this, "Later"}, Now{this, "Now"}, Passed{this, "Passed"};
    Outlet<SceneObject> City{this, "City"}, CityReached{this, "CityReached"};
    Outlet<Text> Number{this, "Number"};
};

/// The map of the journey: countries with ten stations each. The stations near the camera stand there; they are used
/// again for others when it moves on.
class StationGenerate : public Component {
public:
    Ref<SceneObject> CarGo, Stations, StationItem, Islands;
    Ref<SceneObject> StationItemEnd;  // behind the last station, for who has passed it
    FIELDS(CarGo, Stations, StationItem, Islands, StationItemEnd)

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    struct Leg {
        std::vector<Ref<StationItemInfo>> stations;
        int country = -1;
    };
    void MakeLegs();
    void Show(Leg& leg, int country);
    void ShowIsland(int country, bool shown);
    void RefreshStations();
    void MoveCar();
    void PlaceCar();
    float SeenZ() const;

    std::vector<Leg> legs;
    Ref<StationItemInfo> begin;
    /// By country; none yet while one loads.
    OrderedMap<int, Ref<SceneObject>> islands;
    int carStation = -1;  // where it stands or drives to; 0 is before the first
    Vec2 carAt;           // on the map
    float carTurn = 90;
    Tween drive;
};

/// Follows the finger along the map, glides on, and is drawn back at the ends.
class MoveTravelCamera : public Component {
public:
    float inertiaDamping = 0.02f;   // what a second leaves of its speed
    float outScreenMaxValue = 300;  // how far a finger can draw it beyond an end
    FIELDS(inertiaDamping, outScreenMaxValue)

    /// Drives to a station.
    void MoveToTarget(int station, bool animated);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void OnTouchBegin(float x, float y);
    void OnTouchMove(float x, float y);
    void OnTouchEnd(float x, float y);
    void Place();
    float Beyond() const;  // of an end; above 0 behind the last station
    static float UnitsAPixel();

    float at = 0, speed = 0;  // map units
    float lastY = 0;
    double lastMove = 0;
    bool held = false;
    Tween drive;
};

}  // namespace Proj_Tavik
