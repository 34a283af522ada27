#include "tools/pack/MusicFile.h"

#include <vorbis/vorbisenc.h>

std::string StoreSound(std::string wave) {
    constexpr size_t header = 44, longest = 200'000;
    constexpr float quality = 0.3f;
    if (wave.size() < longest) return wave;
    int32_t rate = 0;
    std::memcpy(&rate, wave.data() + 24, sizeof rate);
    const size_t count = (wave.size() - header) / sizeof(int16_t);

    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 1, rate, quality) != 0)
        throw std::runtime_error("has a rate that music can't have");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    std::string stored;
    ogg_page page;
    const auto write = [&](auto* takePage) {
        while (takePage(&stream, &page) != 0) {
            stored.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
            stored.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
        }
    };
    ogg_packet packets[3];
    vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
    for (ogg_packet& packet : packets) ogg_stream_packetin(&stream, &packet);
    write(ogg_stream_flush);

    for (size_t at = 0; at <= count;) {
        const size_t some = std::min<size_t>(count - at, 4096);  // none: that was all
        float* into = vorbis_analysis_buffer(&state, int(some))[0];
        for (size_t i = 0; i < some; ++i) {
            int16_t sample = 0;
            std::memcpy(&sample, wave.data() + header + (at + i) * sizeof sample, sizeof sample);
            into[i] = float(sample) / 32768;
        }
        vorbis_analysis_wrote(&state, int(some));
        at += some > 0 ? some : 1;
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet) != 0;) {
                ogg_stream_packetin(&stream, &packet);
                write(ogg_stream_pageout);
            }
        }
    }
    write(ogg_stream_flush);
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return stored;
}
