/*
 * Assembles the whole film and hands it to the player. Mesh builders, looks, textures, places and
 * shots go into one play, and a Theatre made from it does the drawing. For a given time and shot,
 * worldAt supplies the cast, the camera and the light, each asked for separately, so it has to
 * give the same answer for the same arguments. Titles, the iris and the fade to black are laid
 * over the picture at the end.
 */
import type { Film } from '#kits/films/film-player.ts';
import { within } from '#kits/films/frame.ts';
import { block, cushion, rod, sheet, turned } from '#kits/films/things/build.ts';
import { sofa } from '#kits/films/things/furniture.ts';
import { book } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Play, Theatre } from '../kit/theatre.ts';
import { LOOKS } from './cast.ts';
import { TEXTURES } from './paint.ts';
import { nutThings } from './places/nut.ts';
import { ovalPlace, ovalThings } from './places/oval.ts';
import { flagPlace, globePlace, posters, river, stagePlace, stageThings } from './places/stages.ts';
import { bar, DURATION, music, SHOTS, song } from './shots.ts';
import { worldAt } from './stage.ts';
import type { OvalLight } from './worlds.ts';

export { music };

/**
 * Names given further down win over the three spreads, so a new entry with a name already used
 * there would silently replace that mesh.
 */
const things: Play['things'] = {
  ...stageThings,
  ...ovalThings,
  ...nutThings,
  sofa: (b: Builder) => sofa(b, { width: 2, colour: 0xc8a860 }),
  openBook: (b: Builder) => book(b, 0x1e2a6e),
  // The origin lies in the grip, with 0.25 of the rod below it and 1.7 above. The line starts at
  // the tip's exact point, (0, 1.7, 0.14), and the red float sits at its other end, so the three
  // have to be moved together.
  rod: (b: Builder) => {
    rod(
      b,
      [
        [0, -0.25, 0],
        [0, 0.9, 0.02],
        [0, 1.7, 0.14],
      ],
      0.011,
      0xb08040,
      0.003,
    );
    b.at(0, 0.06, 0.03, () => b.ellipsoid(0.03, 0.035, 0.035, 10, 7, 0x2a2c34));
    rod(
      b,
      [
        [0, 1.7, 0.14],
        [0.02, 0.7, 0.62],
      ],
      0.0025,
      0xf4f4f8,
      0.0025,
      4,
    );
    b.at(0.02, 0.68, 0.63, () => b.ellipsoid(0.024, 0.04, 0.024, 10, 7, 0xe83a2c));
  },
  // Unlike rod it is straight, has no line, and starts at its lower end. The fishing code relies
  // on the length of 1.95 to find the tip.
  stick: (b: Builder) => {
    rod(
      b,
      [
        [0, 0, 0],
        [0, 1.95, 0],
      ],
      0.012,
      0xb08040,
      0.004,
    );
    b.at(0, 0.34, 0.03, () => b.ellipsoid(0.03, 0.035, 0.035, 10, 7, 0x2a2c34));
  },
  float: (b: Builder) => {
    b.ellipsoid(0.035, 0.045, 0.035, 12, 8, 0xe83a2c);
    b.at(0, -0.025, 0, () => b.ellipsoid(0.033, 0.03, 0.033, 12, 8, 0xffffff));
  },
  // The body reaches from z -0.13 to 0.97, so the holding hand is near one end. The twenty marks
  // run from -0.08 to 0.87 in steps of 0.05.
  ruler: (b: Builder) => {
    b.at(0, 0, 0.42, () => b.box(0.035, 0.008, 1.1, 0xe8c060));
    for (let mark = 0; mark < 20; mark++)
      b.at(0.01, 0.005, -0.08 + mark * 0.05, () => b.box(0.012, 0.002, 0.004, 0x2a2a2a));
  },
  // It begins at the origin and is 0.72 long, a number the scenes divide by when they stretch it.
  // Change it here and every thread ends in the wrong place.
  thread: (b: Builder) =>
    rod(
      b,
      [
        [0, 0, 0],
        [0, 0.72, 0],
      ],
      0.003,
      0xfafafa,
      0.003,
      4,
    ),
  paperFish: (b: Builder) => {
    b.ellipsoid(0.16, 0.075, 0.012, 16, 8, 0x9ad0f0);
    b.tri([-0.13, 0, 0], [-0.25, 0.09, 0], [-0.25, -0.09, 0], 0x6ab0e0);
    b.at(0.09, 0.015, 0.012, () => b.ellipsoid(0.01, 0.01, 0.004, 8, 5, 0x2a3a8a));
    for (const x of [-0.05, 0, 0.05]) b.at(x, 0, 0.012, () => b.box(0.004, 0.08, 0.002, 0x2a3a8a));
  },
  // The profile goes up the outside, over the rim at 0.41 and down the inside to 0.02, which gives
  // the wall an inner face to look at.
  basket: (b: Builder) =>
    turned(
      b,
      [
        [0.15, 0],
        [0.2, 0.4],
        [0.21, 0.41],
        [0.19, 0.39],
        [0.14, 0.02],
      ],
      0x4a6a8a,
      18,
    ),
  jar: (b: Builder) => {
    b.prism(20, 0.06, 0.06, 0, 0.06, 0.06, 0.14, [0.8, 0.92, 0.95, 0.2, 0.35], { capTop: false });
    // The rim is 0.002 wider than the wall, so the two surfaces don't coincide and flicker.
    b.prism(20, 0.062, 0.062, 0.125, 0.062, 0.062, 0.14, [0.9, 0.97, 1, 0.4, 0.7], { capTop: false, capBottom: false });
  },
  // It reaches 0.05 below its origin, so leaning and stretching happen around a point just above
  // its lower end.
  worm: (b: Builder) => {
    rod(
      b,
      [
        [0, -0.05, 0],
        [0.012, 0.02, 0],
        [-0.012, 0.08, 0],
        [0.006, 0.15, 0],
      ],
      0.011,
      0xe07a70,
      0.009,
    );
    for (const side of [-1, 1])
      b.at(0.006 + side * 0.006, 0.15, 0.009, () => b.ellipsoid(0.004, 0.005, 0.003, 6, 4, 0x1a1010));
  },
  nutHead: (b: Builder) => nutThings.nutSitting!(b),
  pillow: (b: Builder) => cushion(b, 0.5, 0.16, 0.34, 0xf4f0e6, 0.4),
  crate: (b: Builder) => block(b, 0.4, 0.3, 0.3, 0xa87a4a),
  square: (b: Builder) => sheet(b, 1, 1, 0xffffff, -0.5),
};

const play: Play = {
  duration: DURATION,
  shots: SHOTS,
  song,
  looks: LOOKS,
  textures: TEXTURES,
  things,
  places: { oval: ovalPlace, stage: stagePlace, posters, globe: globePlace, flag: flagPlace, river },
  worlds: Object.fromEntries(
    ['oval', 'stage', 'posters', 'globe', 'flag', 'river'].map((scene) => [
      scene,
      (t: number, _beat: number, shot) => worldAt(t, shot).cast,
    ]),
  ),
  camera: ({ t, shot }) => worldAt(t, shot).camera,
  bloom: { gain: 2.2, add: -1.15, near: 0.6, far: 0.9 },
  over(theatre, t, shot) {
    const { frame, captions, tools } = theatre;
    if (shot.cam === 'peek') {
      frame.overlay(1, 1);
      frame.rect(0, 0, 1, 1, { texture: tools.T.get('iris'), blend: true });
    }
    // Only some lights carry black, so it defaults to 0, and the flash then adds no darkness.
    const { black = 0 } = worldAt(t, shot).light as Partial<OvalLight>;
    frame.flash(black, [0, 0, 0]);
    const title = within(t, 2.6, 6.2, 0.35);
    const isUp = shot.cam === 'alarm' && t - shot.start > 0.65;
    // Leaves before captions are begun when there is neither a title nor an alarm to write.
    if (title <= 0 && !isUp) return;
    captions.begin();
    const font = 'Georgia, "Times New Roman", serif';
    if (title > 0) {
      captions.text(
        'Олварис и охрана',
        0.05,
        0.74,
        { size: 0.05, font, italic: true, align: 'left', shadow: 0.6 },
        { alpha: title, anchor: [0, 0] },
      );
      captions.text(
        'ВЫХОДНОЙ',
        0.047,
        0.795,
        { size: 0.13, font, colour: '#f4c84a', align: 'left', shadow: 0.7 },
        { alpha: title, anchor: [0, 0] },
      );
    }
    // Four counts a second, shown on the even ones: 0.7 seconds after bar 56 gives 2.8, so it is
    // visible, and 0.8 gives 3.2, so it is not. The blinking is counted from that bar, not from
    // the shot's start.
    if (isUp && Math.floor((t - bar(56)) * 4) % 2 === 0)
      captions.text('ПРЕЗИДЕНТ ВСТАЛ', 0.5, 0.9, {
        size: 0.11,
        weight: 900,
        colour: '#ffffff',
        ground: '#d0201c',
        room: 0.5,
        round: 0.1,
      });
  },
};

export const film: Film = {
  duration: DURATION,
  // Both functions close over one theatre, so what warm prepares serves the later renders.
  create(r) {
    const theatre = new Theatre(r, play);
    return { warm: () => theatre.warm(), render: (t) => theatre.render(t) };
  },
};
