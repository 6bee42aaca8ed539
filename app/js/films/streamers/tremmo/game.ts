/*
 * Builds and draws the game that he plays, with its figures, its interface and the telephone
 * window that ends it. `makeGame` prepares meshes and painted pictures once and returns a `draw`
 * that works out everything from the time, so pictures can be asked for in any order. Each picture
 * has two layers: the field with its figures in perspective, then bars, chat and cursor on a flat
 * overlay of 960 by 540. The two times in `hits` drive blow, recoil, camera shake and the king's
 * bar together.
 */
import type { FilmFrame } from '#kits/films/frame.ts';
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { letters, specks } from '#kits/films/painters.ts';
import { path3, ring } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { GAME } from './script.ts';
import { said } from './words.ts';

// ── Builders ──

/** A ring of light under whoever is chosen. */
export function buildRing(b: Builder): void {
  // Angle 0 points along +z and grows towards +x. Together with the order outer, outer, inner,
  // inner below, this makes the quads face upwards.
  const at = (r: number, a: number): V => [r * Math.sin(a), 0, r * Math.cos(a)];
  for (const [inner, outer, colour] of [
    [0.8, 0.9, [0.55, 0.55, 0.55, 1]],
    [0.9, 1, [1, 1, 1, 1]],
    [1, 1.1, [0.5, 0.5, 0.5, 1]],
  ] as const)
    for (let part = 0; part < 56; part++) {
      const [a0, a1] = [(part / 56) * 2 * Math.PI, ((part + 1) / 56) * 2 * Math.PI];
      b.quad(at(outer, a0), at(outer, a1), at(inner, a1), at(inner, a0), colour);
    }
}

export function buildUnit(b: Builder, col: number, big = false): void {
  // Feet stand at y = 0 and the face looks along +z; the matrices in `draw` count on both. For a
  // big one the head ends at 0.46 · 1.25 = 0.575, which is what the height of the crown is fitted
  // to.
  const s = big ? 1.25 : 1;
  b.at(0, 0.16 * s, 0, () =>
    b.prism(8, 0.1 * s, 0.08 * s, -0.16 * s, 0.13 * s, 0.1 * s, 0.14 * s, col, { capBottom: true }),
  );
  b.at(0, 0.38 * s, 0.02 * s, () => b.ellipsoid(0.075 * s, 0.08 * s, 0.075 * s, 8, 5, shade(col, 1.15)));
  for (const side of [-1, 1])
    b.at(side * 0.16 * s, 0.22 * s, 0, () => b.box(0.06 * s, 0.2 * s, 0.06 * s, shade(col, 0.85)));
  // Weapon and cape belong to the big ones; the small ones are finished here.
  if (!big) return;
  b.at(0.2 * s, 0.25 * s, 0.1, () => b.box(0.04, 0.04, 0.42, 0xb8b8bc));
  b.at(0, 0.3 * s, -0.12 * s, () => b.box(0.26 * s, 0.24 * s, 0.03, shade(col, 0.6)));
}

export function buildRocks(b: Builder): void {
  // One generator feeds the rocks in turn, so one more or one fewer `g()` changes everything that
  // comes after it. The distance starts at 1.25, which leaves the middle free for the fight.
  const g = rand(5);
  for (let rock = 0; rock < 14; rock++) {
    const a = 2 * Math.PI * g();
    const d = 1.25 + 0.5 * g();
    const turn = Math.PI * g();
    const size = [0.12 + 0.18 * g(), 0.06 + 0.1 * g(), 0.1 + 0.14 * g()] as const;
    b.push(M4.translate(d * Math.sin(a), 0.04, d * Math.cos(a)), M4.rotY(turn));
    b.box(...size, shade(0x4a4844, 0.8 + 0.5 * g())).pop();
  }
}

const crown = (b: Builder) => {
  const gold = [0.98, 0.76, 0.2, 0.35] as const;
  // Without caps it is an open band, and the head shows through. The spikes stand at 0.108,
  // between its lower radius of 0.1 and its upper one of 0.115.
  b.prism(10, 0.1, 0.1, 0, 0.115, 0.115, 0.05, gold, { capTop: false, capBottom: false });
  for (let spike = 0; spike < 5; spike++) {
    const a = (spike / 5) * 2 * Math.PI;
    b.at(0.108 * Math.sin(a), 0.05, 0.108 * Math.cos(a), () => b.prism(4, 0.026, 0.026, 0, 0.002, 0.002, 0.07, gold));
  }
};
/** On the left. Everybody could have seen them. */
const bushes = (b: Builder) => {
  const g = rand(11);
  // The place is drawn from the generator before the callback asks for size and shade, so the
  // order of the arguments is part of how the bush looks.
  for (let leaf = 0; leaf < 15; leaf++)
    b.at((g() - 0.5) * 0.62, 0.08 + g() * 0.16, (g() - 0.5) * 0.42, () => {
      const size = 0.09 + g() * 0.07;
      b.ellipsoid(size, size * 0.85, size, 7, 5, shade(0x3a7a38, 0.8 + g() * 0.5), { flat: true });
    });
};
const ground: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#6e6248';
  pen.fillRect(0, 0, w, h);
  specks(pen, w, h, rand(3));
  for (const [x, y, r, colour] of [
    [0.3, 0.25, 0.2, 'rgba(80,92,52,0.5)'],
    [0.72, 0.66, 0.24, 'rgba(78,90,50,0.45)'],
    [0.52, 0.5, 0.17, 'rgba(150,128,92,0.4)'],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x * w, y * h, r * w, r * h * 0.8, 0.4, 0, 2 * Math.PI);
    pen.fill();
  }
};

// ── What stands over it ──

type Pen = CanvasRenderingContext2D;
/**
 * Font and baseline are taken from the pen as they are, so a painter sets them before it comes
 * here.
 */
const text = (pen: Pen, words: string, x: number, y: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillText(words, x, y);
};

/**
 * Inside, `said` is the parameter and hides the imported function of that name; the caller has to
 * pass both strings through that function beforehand.
 */
export const lineTex =
  (prefix: string, said: string): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.font = '11px Arial, sans-serif';
    pen.textBaseline = 'middle';
    text(pen, prefix + said, 1.2, h / 2 + 1.2, 'rgba(0,0,0,0.75)');
    text(pen, prefix, 0, h / 2, '#9c9ca0');
    // The words begin where the prefix ends. The width is measured with the font set above, so the
    // font has to come first.
    text(pen, said, pen.measureText(prefix).width, h / 2, '#f4f4f4');
  };

export const barTex: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.font = '10px Arial, sans-serif';
  pen.textBaseline = 'middle';
  text(pen, said('Фарк'), 23, 7, 'rgba(0,0,0,0.7)');
  text(pen, said('Фарк'), 22, 6, '#ececec');
  pen.fillStyle = '#0c0c0c';
  // Laid out for 100 by 25 units. The inside is 62 wide and 44 of it are filled, about 71 percent.
  // The ticks have the colour of the empty bar, so they show on the filled part.
  pen.fillRect(16, 13, 64, 7);
  pen.fillStyle = '#d6d6d6';
  pen.fillRect(17, 14, 44, 5);
  pen.fillStyle = '#0c0c0c';
  for (let at = 1; at <= 7; at++) pen.fillRect(17 + 8 * at, 14, 1, 5);
  pen.fillStyle = '#1c1c1c';
  pen.fillRect(82, 11, 15, 11);
  pen.font = 'bold 9px Arial, sans-serif';
  text(pen, '25', 84, 17, '#ffffff');
  pen.fillStyle = '#8c8c8c';
  pen.beginPath();
  pen.arc(9, 15, 6, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#3a3a3a';
  pen.fillRect(7, 12, 4, 6);
};

const stats = [
  ['Сила', '31'],
  ['Ловкость', '28'],
  ['Ум', '9'],
  ['Шлем', 'нет'],
  ['Ужин', 'нет'],
] as const;
export const statsTex: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.font = '9px Arial, sans-serif';
  pen.textBaseline = 'middle';
  for (const [at, [name, value]] of stats.entries()) {
    // Rows at 7, 19, 31, 43 and 55 fit the 68 units of height that the picture has before it is
    // enlarged; a sixth at 67 would be cut off.
    const y = 7 + 12 * at;
    text(pen, said(name), 1, y + 1, 'rgba(0,0,0,0.6)');
    text(pen, said(name), 0, y, '#b8b8b8');
    text(pen, said(value), 74, y, '#f0f0f0');
  }
};

export const cursorTex: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.beginPath();
  // A path without a `moveTo` takes its first `lineTo` as the start. That is the tip, 2 units in
  // from the corner, so the outline is not cut off there.
  for (const [x, y] of [
    [2, 2],
    [2, 24],
    [8, 18],
    [13, 28],
    [17, 26],
    [12, 16],
    [20, 16],
  ] as const)
    pen.lineTo(x, y);
  pen.closePath();
  pen.fillStyle = '#f4f4f4';
  pen.fill();
  pen.strokeStyle = '#111';
  pen.lineWidth = 1.5;
  pen.stroke();
};

/** The most dangerous window of all. */
const ringing: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f2f2f4';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#2a6a3a';
  pen.fillRect(0, 0, w, h * 0.2);
  letters(pen, said('Входящий звонок'), w / 2, h * 0.1, h * 0.12, '#fff');
  letters(pen, said('МАМА'), w / 2, h * 0.46, h * 0.3, '#1c1c24');
  pen.fillStyle = '#34a853';
  pen.beginPath();
  pen.roundRect(w * 0.1, h * 0.7, w * 0.8, h * 0.2, h * 0.1);
  pen.fill();
  letters(pen, said('Ответить (пробел)'), w / 2, h * 0.8, h * 0.11, '#fff');
};

// ── What happens ──

/** Chat of the game: by whom, and what. Somebody should not have written that. */
const lines = [
  [-5, '[Нагибатор]: ', 'я держу мост'],
  [-3, '[Король]: ', 'кто это топает'],
  [15.6, '[Тёмный Пельмень]: ', 'я в кустах слева'],
  [17.3, '[Тёмный Пельмень]: ', 'ой, это в общий чат'],
  [18.9, '[Нагибатор]: ', 'бей короля!!'],
  [20.3, '[Тёмный Пельмень]: ', 'кеды мокрые, сижу тихо'],
] as const;

/**
 * Twentieths of a second after he says "one" and "two" in script.ts. `draw` reads exactly two
 * entries by index for the king's bar and his kneeling.
 */
const hits = [16.25, 17.95];
export const ringsAt = 20.75;

export interface GamePicture {
  draw(frame: FilmFrame, t: number): void;
}

export function makeGame(r: Renderer): GamePicture {
  const mesh = (fill: (b: Builder) => unknown) => r.build(fill);
  const [marker, rocks, king, fark, mate, foe, gold, bush] = [
    buildRing,
    buildRocks,
    (b: Builder) => buildUnit(b, 0x8a3a34, true),
    (b: Builder) => buildUnit(b, 0x4a7ac8, true),
    (b: Builder) => buildUnit(b, 0x5a9a8a),
    (b: Builder) => buildUnit(b, 0x5a4468),
    crown,
    bushes,
  ].map(mesh);
  const field = mesh((b) => b.quad([-4, 0, 3], [4, 0, 3], [4, 0, -3.4], [-4, 0, -3.4], 0xffffff));
  const soil = r.texture(512, ground, { clamp: true });
  const picture = (w: number, h: number, painter: TexturePainter) =>
    r.texture(w, painter, { height: h, clamp: true, mipmaps: false });
  // A line has 320 by 18 units, painted into 640 by 36 pixels and shown at 512 by 29.
  const sentences = lines.map(([, prefix, words]) => {
    // Painted larger than they are given, so that they stay sharp.
    return picture(640, 36, (pen, w, h) => {
      pen.save();
      pen.scale(2, 2);
      lineTex(said(prefix), said(words))(pen, w / 2, h / 2);
      pen.restore();
    });
  });
  // Enlarges threefold, whatever the name says: the bar gets 300 by 75 pixels and its painter sees
  // 100 by 25. Saving and restoring keeps the scale from staying on the pen.
  const doubled =
    (painter: TexturePainter): TexturePainter =>
    (pen, w, h) => {
      pen.save();
      pen.scale(3, 3);
      painter(pen, w / 3, h / 3);
      pen.restore();
    };
  const [bar, facts, arrow, phone] = [
    picture(300, 75, doubled(barTex)),
    picture(300, 204, doubled(statsTex)),
    picture(66, 90, doubled(cursorTex)),
    picture(420, 280, ringing),
  ];
  // The rightmost matrix acts first: `more` works in the figure's own space, then it is turned,
  // then put in its place.
  const put = (at: readonly number[], yaw: number, ...more: Matrix[]) =>
    M4.chain(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(yaw), ...more);
  return {
    draw(frame, t) {
      const shake = hits.reduce((sum, at) => sum + ring(t, at, 8, 8), 0) * 0.03;
      frame.begin(
        {
          sunDir: [-0.5, -0.75, -0.35],
          sunColor: [0.95, 0.86, 0.68],
          ambTop: [0.42, 0.45, 0.52],
          ambBottom: [0.32, 0.28, 0.24],
          clear: [0.2, 0.18, 0.14],
        },
        {
          eye: [shake, 2.7 - 0.25 * rise(t, GAME[0], 20), 2.35],
          at: [-0.05, 0.1, 0.08 + shake],
          fov: 36,
          near: 0.1,
          far: 30,
          fx: { vignette: 0.3, time: t },
        },
      );
      r.draw(field!, null, { texture: soil });
      r.draw(rocks!);
      r.draw(bush!, M4.translate(-1.32, 0, 0.28));
      // Who fights with whom: he, the king, two friends at the bridge, and somebody in the bushes.
      const run = ease((t - GAME[0]) / 1.1);
      const place = path3(
        [
          [0.95, 0, 0.85],
          [0.52, 0, 0.38],
        ],
        run,
      );
      // Each blow is a peak 0.28 s wide to either side, highest 0.05 s before the hit: for 16.25
      // it is 1 at 16.2 and 0.5 at 16.06. The last part raises the weapon for a third blow and
      // leaves it there.
      const swing =
        hits.reduce((sum, at) => sum + Math.max(0, 1 - Math.abs(t - at + 0.05) / 0.28), 0) + rise(t, 19.3, 20.6) * 0.8;
      const hurt = hits.reduce((sum, at) => sum + ring(t, at, 3, 4), 0);
      const sneaks = rise(t, 17.2, 21.6);
      // From the bushes to a spot about half a metre from Fark, on his side of the king. He bobs
      // while he is on the way and stands still before and after.
      const behind: V = [
        lerp(-1.25, 0.18, sneaks),
        0.04 * Math.abs(Math.sin(t * 9)) * (sneaks > 0 && sneaks < 1 ? 1 : 0),
        lerp(0.3, 0.72, sneaks),
      ];
      const glow = (size: number, colour: readonly number[]): DrawOptions => ({ tint: colour, alpha: size });
      // The rings lie about a centimetre above the ground and a millimetre apart, so that surfaces
      // in the same plane do not flicker.
      r.draw(marker!, put([place[0], 0.012, place[2]], 0, M4.scale(0.26)), glow(1, [0.45, 1, 0.5]));
      r.draw(marker!, put([0, 0.011, 0], 0, M4.scale(0.3)), glow(1, [1, 0.75, 0.25]));
      if (sneaks > 0.02) r.draw(marker!, put([behind[0], 0.012, behind[2]], 0, M4.scale(0.2)), glow(1, [1, 0.25, 0.2]));
      // The turn that points +z from his place to the king at the origin; half a turn more makes
      // the king look back at him.
      const facing = Math.atan2(-place[0], -place[2]);
      r.draw(
        fark!,
        put(
          place,
          facing,
          M4.rotX(0.55 * Math.sin(swing * 1.6) - 0.12),
          M4.translate(0, 0.05 * Math.abs(Math.sin(t * 11)) * (run < 1 ? 1 : 0), 0),
        ),
      );
      // 0 before the first hit, 0.125 after it, 0.325 after the second. It lowers, tilts and
      // shakes the crown loose, and it stays, whereas `hurt` passes.
      const kneels = 0.25 * (t > hits[0]! ? 0.5 : 0) + 0.25 * (t > hits[1]! ? 0.8 : 0);
      const royal = put(
        [-0.06 * hurt, 0, -0.06 * hurt],
        facing + Math.PI,
        M4.rotX(-0.35 * hurt - kneels * 0.5),
        M4.scale(1.12, 1.12 - kneels * 0.5, 1.12),
      );
      r.draw(king!, royal);
      r.draw(
        gold!,
        M4.chain(royal, M4.translate(0, 0.535 + 0.1 * Math.max(0, hurt), 0.02), M4.rotZ(0.3 * hurt + kneels * 0.6)),
      );
      for (const [x, z, at] of [
        [1.15, -0.72, 1],
        [0.82, -0.98, 2],
      ] as const)
        r.draw(mate!, put([x, 0.03 * Math.abs(Math.sin(t * 7 + at)), z], -2.3));
      r.draw(foe!, put(behind, 1.4, M4.scale(0.95)));

      frame.overlay(960, 540);
      const show = (texture: WebGLTexture, x: number, y: number, w: number, h: number, alpha = 1) =>
        frame.rect(x, y, w, h, { texture, blend: true, alpha });
      show(bar!, 14, 12, 250, 62);
      show(facts!, 748, 14, 210, 143);
      // How much of the king is left.
      const left = t < hits[0]! ? 1 : t < hits[1]! ? 0.55 : 0.08;
      const flash = hits.some((at) => t > at && t < at + 0.12) ? 1 : 0;
      frame.rect(380, 26, 204, 18, { flat: [0.05, 0.05, 0.05, 1] });
      frame.rect(382, 28, 200 * left, 14, { flat: [0.85, 0.2 + 0.7 * flash, 0.15 + 0.7 * flash, 1] });
      const come = lines.filter(([at]) => at <= t).length;
      // The newest line stands at 478 and older ones 30 higher apiece. With six of them, the first
      // two become fully transparent and the third is the top one, at 388.
      for (let at = 0; at < come; at++)
        show(sentences[at]!, 16, 478 - (come - 1 - at) * 30, 512, 29, at < come - 4 ? 0 : 1);
      const aim = path3(
        [
          [620, 330],
          [505, 250],
          [492, 262],
          [505, 250],
        ].map(([x, y]) => [x!, y!, 0]),
        clamp((t - GAME[0]) / 5),
      );
      show(arrow!, aim[0] + 5 * Math.sin(t * 3), aim[1] + 4 * Math.sin(t * 4.1), 30, 41);
      const calls = clamp((t - ringsAt) / 0.25);
      if (calls > 0) {
        frame.rect(0, 0, 960, 540, { flat: [0, 0, 0, 0.35 * calls], blend: true });
        // Shakes in bursts: the slow sine lets the fast one through for about 0.45 s and holds it
        // back for as long.
        const shaken = Math.sin(t * 55) * 5 * (Math.sin(t * 7) > 0 ? 1 : 0);
        const grown = lerp(0.6, 1, ease(calls)) * 330;
        frame.rect(480 - grown / 2 + shaken, 270 - grown / 3, grown, (grown * 2) / 3, { texture: phone! });
        // Drawn once more because the window covers the first arrow. Fully grown, the window has
        // its green button at x 348 to 612 and y 314 to 358, and the tip lands on it.
        show(arrow!, 600, 350, 30, 41);
      }
    },
  };
}
