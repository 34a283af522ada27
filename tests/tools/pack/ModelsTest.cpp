#include <filesystem>

#include "engine/assets/Bytes.h"
#include "engine/assets/MeshFormat.h"
#include "engine/device/Files.h"
#include "tools/pack/models/ModelPacker.h"

namespace {

class ModelsTest : public testing::Test {
protected:
    void SetUp() override { std::filesystem::remove_all(root); }
    void TearDown() override { std::filesystem::remove_all(root); }

    void Write(const std::string& name, const std::string& recipe) {
        const std::string file = root + name + ".model.xml";
        ASSERT_TRUE(engine::Files::Write(file, recipe));
        recipes.insert_or_assign(Lower(name), file);
    }
    std::shared_ptr<const ModelWork> Read(const std::string& name) {
        static const std::string red = "#ff0000";
        return ModelPacker(ModelStyle::Read(root + "none.json",
                                            [](std::string_view wanted) {
                                                return wanted == "red-base" || wanted == "own" ? &red : nullptr;
                                            }))
            .Read(name, recipes);
    }
    std::string Fault(const std::string& recipe) {
        Write("Bad", recipe);
        try {
            Read("Bad");
        } catch (const std::exception& error) {
            return Replace(error.what(), root, "");
        }
        return "none";
    }
    static StoredMesh Mesh(const ModelWork& work, size_t piece = 0) {
        ByteReader reader(work.Mesh(piece));
        return ReadStoredMesh(reader);
    }

    const std::string root = testing::TempDir() + "models/";
    ModelPacker::Recipes recipes;
};

}  // namespace

TEST_F(ModelsTest, MovingPartsBecomeATreeWithTheirPivots) {
    Write("Town/Lever",
          "<Model dye='red'><Box colour='own'/><Part name='Arm' at='0 1 0'><Box/>"
          "<Part name='Hook' at='2 0 0' slot='true'/></Part></Model>");
    Write("Town/Crane", "<Model><Group at='0 0 5' turn='0 90 0'><Use model='Town/Lever'/></Group></Model>");
    const auto crane = Read("Town/Crane");
    EXPECT_EQ(Replace(crane->Tree(""), "\n", ""),
              "<MeshRenderer name=\"Crane\" mesh=\"Mesh/Town/Crane\">"
              "  <MeshRenderer name=\"Arm\" mesh=\"Mesh/Town/Crane-Arm\" position=\"0 1 5\" rotation=\"0 90 0\">"
              "    <Object name=\"Hook\" position=\"2 0 0\"/>  </MeshRenderer></MeshRenderer>");
    const std::string look = Read("Town/Lever")->Tree("Town/Lever");
    for (const char* part : {"<Model style=\"Town/Lever\" is=\"MeshRenderer\"", "color=\"{+color:#ff0000}\"",
                             "rotation=\"{Arm.rotation:0 0 0}\"", "active=\"{Arm.active:true}\"", "<Children/>"})
        EXPECT_THAT(look, testing::HasSubstr(part));
    const auto assets = ModelPacker::Assets(crane);
    ASSERT_EQ(assets.size(), 3u);
    EXPECT_EQ(assets[1].path, "mesh/town/crane-arm.mesh");
    EXPECT_EQ(assets[2].path, "model/town/crane.prefab");

    // What it is made of decides whether it is packed anew.
    const std::string before = crane->model.key;
    Write("Town/Lever", "<Model><Box size='2'/></Model>");
    EXPECT_NE(Read("Town/Crane")->model.key, before);
}

TEST_F(ModelsTest, ShadeLiesInCornersAndComesOutTheSameAgain) {
    Write("Room",
          "<Model><Box at='0 -0.05 0' size='4 0.1 4' round='0' cells='0.1'/>"
          "<Box at='0 1 2' size='4 2 0.1' round='0' cells='0.4'/>"
          "<Part name='Far' at='0 0.3 1.8' apart='true'><Ball size='0.2'/></Part></Model>");
    const auto room = Read("Room");
    const StoredMesh mesh = Mesh(*room);
    const auto openAt = [&](float z) {  // along the floor's middle
        for (size_t i = 0; i < mesh.vertices.size(); ++i)
            if (mesh.normals[i].y > 0.9f && std::abs(mesh.vertices[i].y) < 0.001f &&
                std::abs(mesh.vertices[i].z - z) < 0.06f && std::abs(mesh.vertices[i].x) < 0.1f)
                return int(mesh.finishes[i][0]);
        return -1;
    };
    EXPECT_GT(openAt(0), 250);
    EXPECT_LT(openAt(1.5f), 255) << "the wall is near";
    EXPECT_GT(openAt(1.9f), 80);
    EXPECT_LT(openAt(1.9f), 190) << "at the foot of the wall";
    for (const auto& finish : Mesh(*room, 1).finishes)
        EXPECT_EQ(finish[0], 255) << "a part that moves away takes no shade along";
    EXPECT_EQ(Read("Room")->Mesh(0), room->Mesh(0));

    // What a window hides of its wall would show as a dark rim around it.
    Write("House",
          "<Model ground='false'><Box size='2' round='0' cells='0.1'/>"
          "<Box at='0 0 -1' size='0.5 0.5 0.02' round='0'/></Model>");
    const StoredMesh house = Mesh(*Read("House"));
    int darkest = 255;
    for (size_t i = 0; i < house.vertices.size(); ++i)
        if (house.normals[i].z < -0.9f) darkest = std::min(darkest, int(house.finishes[i][0]));
    EXPECT_GT(darkest, 200);
}

TEST_F(ModelsTest, MarksFollowWhatTheyLieOn) {
    Write("Cap",
          "<Model ground='false'><Ball size='2' fine='3'/>"
          "<Mark colour='red' at='0 5 0' outline='star' size='1 1' lift='0.01'/></Model>");
    const StoredMesh mesh = Mesh(*Read("Cap"));
    int marked = 0;
    for (size_t i = 0; i < mesh.vertices.size(); ++i) {
        if (mesh.colours[i][1] != 0) continue;
        ++marked;
        EXPECT_NEAR(mesh.vertices[i].Length(), 1.01f, 0.01f);
        EXPECT_GT(Dot(mesh.normals[i], mesh.vertices[i]), 0.98f);
    }
    EXPECT_GT(marked, 20);
    EXPECT_EQ(mesh.colours[size_t(mesh.parts[0][0])][1], 0)
        << "what lies on top is drawn first, so that nothing is painted twice";
}

TEST_F(ModelsTest, SaysWhatIsWrongAndWhere) {
    Write("Loop", "<Model><Use model='Loop'/></Model>");
    struct Case {
        const char *recipe, *fault;
    };
    for (const Case& c :
         {Case{"<Model>\n<Box size='1 2'", "Bad.model.xml:2: "},
          {"<Modell/>", "Bad.model.xml:1: a recipe is a Model"},
          {"<Model>\n<Box colour='rde'/></Model>", "Bad.model.xml:2: there is no colour \"rde\""},
          {"<Model><Box widht='2'/></Model>", "Bad.model.xml:1: Box has no use for \"widht\""},
          {"<Model><Box size='1 x 1'/></Model>", "Bad.model.xml:1: size: \"x\" is no number"},
          {"<Model><Box size='0'/></Model>", "Bad.model.xml:1: the shape has no body"},
          {"<Model><Box size='nan'/></Model>", "Bad.model.xml:1: size: "},
          {"<Model><Ball size='1e30'/></Model>", "Bad.model.xml:1: size: 1e30 is beyond all measure"},
          {"<Model><Egg/></Model>", "Bad.model.xml:1: there is no shape \"Egg\""},
          {"<Model><Plate outline='round'/></Model>", "Bad.model.xml:1: there is no outline \"round\""},
          {"<Model><Box repeat='401'/></Model>", "Bad.model.xml:1: repeat is 1 to 400"},
          {"<Model><Group repeat='400'><Ball fine='6'/></Group></Model>",
           "Bad.model.xml:1: the model grows beyond 60000 triangles"},
          {"<Model><Use model='Nobody'/></Model>", "Bad.model.xml:1: there is no model \"Nobody\""},
          {"<Model>\n<Use model='Loop'/></Model>", "Loop.model.xml:1: stands inside itself, or too deep"},
          {"<Model><Box/><Mark at='9 9 9'/></Model>", "Bad.model.xml:1: the mark reaches beyond what it is to lie on"},
          {"<Model><Group mirror='x'><Part name='Arm'><Box/></Part></Group></Model>",
           "Bad.model.xml:1: the part \"Arm\" can't be repeated, mirrored or scaled"}})
        EXPECT_THAT(Fault(c.recipe), testing::HasSubstr(c.fault)) << c.recipe;
}
