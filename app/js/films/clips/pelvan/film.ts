/*
 * Gathers shots, song, looks, objects, places and cameras into one play and runs it through a
 * Theatre. For each shot a place is chosen from its scene and camera name, and a camera from the
 * table. Split shots are drawn by hand as two halves, and titles and shouted words go on top as
 * captions. Everything is computed from the time t, with no state kept here between frames.
 */
import type { Film } from '#kits/films/film-player.ts';
import { lerp, rise, within } from '#kits/films/frame.ts';
import { rod, sheet, turned } from '#kits/films/things/build.ts';
import { handset, mobile } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Play, Theatre } from '../kit/theatre.ts';
import { CAMS } from './cameras.ts';
import { LOOKS } from './cast.ts';
import { TEXTURES } from './paint.ts';
import { clinic, fair, fairThings, rays, shop } from './places/burst.ts';
import { flat, flatThings } from './places/flat.ts';
import { air, bridge, outsideThings, street } from './places/outside.ts';
import { pool, poolThings } from './places/pool.ts';
import { DURATION, music, SHOTS, type Shot, song } from './shots.ts';
import { WORLDS } from './world.ts';

/**
 * Passed on so that the loader in clip.ts gets film and music from a single import.
 */
export { music };

const things: Play['things'] = {
  ...flatThings,
  ...fairThings,
  ...poolThings,
  ...outsideThings,
  // A unit piece, radius 1 and y from 0 to 1, because band in elastic.ts puts thickness, length
  // and direction into the matrix. It is white so that the tint gives the colour.
  band: (b: Builder) => b.prism(7, 1, 1, 0, 1, 1, 1, 0xffffff),
  plate1: (b: Builder) => sheet(b, 1, 1, 0xffffff, -0.5),
  mobile: (b: Builder) => mobile(b),
  handset: (b: Builder) => handset(b, 0x2a7a6a),
  broom: (b: Builder) => {
    rod(
      b,
      [
        [0, -0.85, 0],
        [0, 0.6, 0],
      ],
      0.014,
      0xb08050,
    );
    // The head spans y -1.16 to -0.82 and so overlaps the stick, which ends at -0.85, leaving no
    // gap.
    b.at(0, -1, 0, () => b.prism(10, 0.13, 0.05, -0.16, 0.05, 0.03, 0.18, 0xd8b060));
  },
  stethoscope: (b: Builder) => {
    rod(
      b,
      [
        [0.07, 0.3, 0.05],
        [0.08, 0.2, 0.12],
        [0.02, 0.06, 0.15],
        [-0.06, 0.18, 0.13],
        [-0.07, 0.3, 0.05],
      ],
      0.008,
      0x2a2c34,
    );
    b.at(0.02, 0, 0.155, () =>
      turned(
        b,
        [
          [0.03, -0.01],
          [0.03, 0.01],
          [0, 0.014],
        ],
        [0.8, 0.82, 0.86, -0.7],
        14,
      ),
    );
  },
};

/**
 * Burst cameras not listed here fall back to the shop, apart from the "cool" ones, which placeOf
 * sends to the rays first.
 */
const bursts: Readonly<Record<string, string>> = {
  belly: 'clinic',
  face: 'clinic',
  back: 'clinic',
  nani: 'clinic',
  nani2: 'clinic',
  flex: 'fair',
  hammer: 'fair',
  bzdyn: 'fair',
  bzdyn2: 'fair',
  prize: 'fair',
  gone: 'fair',
};
/**
 * Whatever this returns has to be a key of places in the play. The granny test comes first because
 * the next line returns every scene but burst unchanged; it asks for the bridge so that her street
 * portrait stays in the street.
 */
function placeOf({ scene, cam }: Shot): string {
  if (cam.startsWith('granny') && scene === 'bridge') return 'flat';
  if (scene !== 'burst') return scene;
  return cam.startsWith('cool') ? 'rays' : (bursts[cam] ?? 'shop');
}

/** She in her half, he in his, and one band through both. */
function split(theatre: Theatre<Shot>, t: number, shot: Shot): void {
  const { frame } = theatre;
  const { main } = frame;
  // At a width of 1600 the gap is 10 and each half 795. The right half is measured from the right
  // edge, so an odd pixel widens the gap and the picture still fills its frame.
  const gap = Math.round(main.w / 160);
  const half = Math.floor((main.w - gap) / 2);
  // The cam is replaced because CAMS has no "split" entry. Both halves exist only under bridge, so
  // a split shot has to belong to that scene.
  theatre.shoot(t, { ...shot, cam: 'grannyHalf' }, { ...main, w: half });
  theatre.shoot(t, { ...shot, cam: 'half' }, { ...main, x: main.x + main.w - half, w: half });
}

const play: Play<Shot> = {
  duration: DURATION,
  shots: SHOTS,
  song,
  looks: LOOKS,
  textures: TEXTURES,
  things,
  places: { flat, street, shop, clinic, fair, rays, pool, bridge, sky: air },
  placeOf,
  worlds: WORLDS,
  camera: (now) => CAMS[now.shot.scene]![now.shot.cam]!(now),
  // Alarm shots flash in time with the music: beat 12.3 gets the red grade, beat 12.7 none.
  grade: ({ shot, beat }) => (shot.alarm && beat - Math.floor(beat) < 0.5 ? [1.25, 0.92, 0.82, 0.1] : undefined),
  before(theatre, t, shot) {
    if (shot.cam !== 'split') return false;
    split(theatre, t, shot);
    return true;
  },
  over({ captions }, t, shot) {
    const title = within(t, 1.3, 4.1, 0.3);
    // Skips the caption pass when there is neither a title nor a word to draw.
    if (!shot.word && title <= 0) return;
    captions.begin();
    const font = '"Arial Black", "Liberation Sans", sans-serif';
    if (title > 0) {
      captions.text(
        'ПЕЛВАН И ГОРОД',
        0.06,
        0.1,
        { size: 0.05, align: 'left', shadow: 0.5 },
        { alpha: title, anchor: [0, 0] },
      );
      captions.text(
        'ДЕРЖУСЬ',
        0.055,
        0.15,
        { size: 0.15, font, weight: 900, colour: '#ffd83a', outline: '#b8201c', align: 'left' },
        { alpha: title, anchor: [0, 0] },
      );
    }
    if (!shot.word) return;
    const [text, x, y, colour, size = 0.2, turn = 0] = shot.word;
    const since = t - shot.start - (shot.wordAt ?? 0);
    // Before its time the word must not be drawn: k would be negative and the shake would grow
    // instead of fading.
    if (since < 0) return;
    const k = since / 0.16;
    const shakes = 0.04 * Math.sin(t * 60) * Math.exp(-since * 4);
    // The word swells from 0.3 to 1.15 in 0.16, then settles to 1 by k = 1.8, at 0.288. Both
    // branches give 1.15 at k = 1, so there is no jump.
    const scale = k < 1 ? lerp(0.3, 1.15, k) : 1 + 0.15 * (1 - rise(k, 1, 1.8));
    captions.text(
      text,
      x,
      y,
      { size, font, weight: 900, colour, outline: '#1a1420', outlineWidth: 0.16, width: 1 },
      { turn: turn + shakes, scale },
    );
  },
};

export const film: Film = {
  duration: DURATION,
  // Each renderer gets its own Theatre, shared by warm and render.
  create(r) {
    const theatre = new Theatre(r, play);
    return { warm: () => theatre.warm(), render: (t) => theatre.render(t) };
  },
};
