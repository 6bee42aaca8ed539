/*
 * Writes rows of signs and a few large titles onto one texture, to see at a glance how each is
 * drawn. The texture is painted once in `create`; each frame only lays it over the whole picture.
 */
import type { Renderer } from '#lib/gpu/renderer.ts';
import { FilmFrame } from '../frame.ts';
import { signs } from '../signs.ts';
export const film = {
  duration: 1,
  aspect: 16 / 9,
  create(r: Renderer) {
    const frame = new FilmFrame(r);
    const tex = r.texture(
      1600,
      (pen, w, h) => {
        pen.fillStyle = '#f4f0e6';
        pen.fillRect(0, 0, w, h);
        const rows = [
          'アイウエオカキクケコサシスセソタチツテトナニヌ',
          'ネノハヒフヘホマミムメモヤユヨラリルレロワヲンー',
          'あいうえおかきくけこさしすせそたちつてとなに',
          'ねのはひふへほまみむめもやゆよらりるれろわをん',
          '原作協力森雲音響監督効果話第制統括・ドリンクポ',
          'ᛟᚱᛞᛗᛉᚦᛊᚺᛚᛈᚢᛁ アニメーションプロデュ',
        ];
        // Rows are 82 apart for signs of 62, from 50 down to 460, which leaves the lower part to
        // the titles.
        for (const [i, t] of rows.entries()) signs(pen, t, w / 2, 50 + i * 82, 62, '#222');
        signs(pen, 'モコ', 250, 690, 250, '#8c2', { dry: 1.2, jitter: 5 });
        signs(pen, 'りぽんで', 800, 640, 150, '#90c', { dry: 1.1, jitter: 4 });
        signs(pen, '森雲さん', 1250, 800, 130, '#05b0cc', { outline: '#123' });
        signs(pen, '第2話', 800, 810, 110, '#1e9cf0', { outline: '#fff' });
      },
      { height: 900, clamp: true },
    );
    return {
      render() {
        frame.clear();
        frame.overlay();
        frame.rect(0, 0, 1, 1, { texture: tex });
        // One rectangle is two triangles.
        return { polys: 2 };
      },
    };
  },
};
