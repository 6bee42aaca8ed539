/*
 * Paints the still things, shots and effects as small pictures. Blood, puddles and explosions are
 * drawn pixel by pixel onto a Picture, while the rest are lists of primitives that go through draw
 * to renderModel. Where chance shapes a picture its seed is fixed, so painting it again gives the
 * same result. staticSprites joins these painters with the models of furniture and goods in one
 * table of names and hands it to pictureSet.
 */
import { hex, Picture, type PictureSet, pictureSet, shade } from '#lib/pixels.ts';
import { furniture } from './furniture.ts';
import { goods } from './goods.ts';
import type { Primitive } from './model.ts';
import { box, cap, ell, glowing, shiny } from './parts.ts';
import { renderModel, type View } from './render-model.ts';
import { rng } from './surfaces.ts';

const draw = (parts: readonly Primitive[], view: View) => renderModel({ prims: [...parts], marks: {} }, view);

/** Flat things on the ground: an irregular patch, lighter towards the viewer. */
function patch(seed: number, colour: string, shine: string, wide: number): Picture {
  const random = rng(seed);
  const pic = new Picture(64, 64);
  for (let drop = 0; drop < 16; drop++) {
    // Centres stay within half of wide around column 32: a width of 26 gives 19 to 45. With sizes
    // of at most 9 the drops end inside the 64 pixels.
    const x = 32 + (random() - 0.5) * wide;
    const y = 58 + (random() - 0.5) * 5;
    const size = 3 + random() * 6;
    pic.ellipse(x, y, size, size * 0.34, (_x, _y, dx, dy) => shade(hex(colour), 0.85 - dy * 0.2 + dx * 0.05));
  }
  for (let glint = 0; glint < 4; glint++) {
    const x = Math.floor(24 + random() * 16);
    pic.rect(x, 56 + Math.floor(random() * 4), 4, 1, hex(shine));
  }
  return pic;
}

function rubble(): Picture {
  const random = rng(17);
  const stones = Array.from({ length: 11 }, () =>
    box(
      [(random() - 0.5) * 34, (random() - 0.5) * 14, 2 + random() * 2],
      [2 + random() * 3, 2.4, 1.6 + random() * 2],
      '#8c8c94',
      [random(), random(), random() * 3],
    ),
  );
  return draw(stones, { pitch: 0.3 });
}

/** A ball of fire in the middle of the picture; `phase` turns its tongues. */
function fireball(phase: number): Picture {
  const tongues = Array.from({ length: 7 }, (_, i) => {
    // Seven tongues stand about 0.9 radians apart. The second picture uses a phase of 0.45, half
    // that step, so its tongues fill the gaps of the first and the fire flickers.
    const angle = (i / 7) * 2 * Math.PI + phase;
    return cap([0, 0, 0], [Math.cos(angle) * 9, 0, Math.sin(angle) * 9], 3.4, glowing('#e04810'), 0.6);
  });
  const core = [ell([0, -4, 0], [5.6, 4, 5.6], glowing('#ff9828')), ell([0, -8, 0], [3.2, 3, 3.2], glowing('#fff0a0'))];
  return draw([...tongues, ...core], { cy: 32, outline: false });
}

function flask(): Picture {
  const parts = [
    ell([0, 0, 0], [4.4, 4.4, 4.4], shiny('#50e070', 0.9)),
    cap([0, 0, 4], [0, 0, 8], 1.2, shiny('#c8f0dc', 0.6)),
    ell([0, 0, 9.4], [1.6, 1.6, 1], '#8c5c30'),
  ];
  return draw(parts, { cy: 34, tip: 0.6 });
}

function rocket(): Picture {
  const parts = [
    cap([0, 6, 0], [0, -6, 0], 3, shiny('#8c9484'), 2.6),
    ell([0, -8, 0], [2.6, 4, 2.6], '#b83020'),
    ...[0, 1, 2, 3].map((fin) => {
      // 0.78 is about an eighth of a turn, so the fins form an X instead of a cross. The box is
      // turned by the same angle to keep its long side pointing outwards.
      const angle = (fin * Math.PI) / 2 + 0.78;
      return box([Math.cos(angle) * 4, 6, Math.sin(angle) * 4], [2.4, 2, 0.6], '#5c6454', [0, -angle, 0]);
    }),
    ell([0, 10, 0], [5.4, 3, 5.4], glowing('#ffb030')),
  ];
  return draw(parts, { cy: 32 });
}

/** One picture of an explosion: fire that grows, then turns to smoke. */
function blast(step: number, size: number, colours: readonly string[]): Picture {
  const random = rng(40 + step);
  const pic = new Picture(64, 64);
  // Only steps 0 to 3 have a share here. A size of 27 gives about 12, 23, 27 and 24 pixels.
  const reach = size * [0.45, 0.85, 1, 0.9][step]!;
  for (let puff = 0; puff < 26; puff++) {
    const angle = random() * 2 * Math.PI;
    const away = random() * reach * 0.75;
    // Puffs shrink with distance, from 0.50 of reach in the middle to 0.19 at the rim, so no puff
    // passes 0.94 of reach.
    const radius = (1.2 - away / reach) * reach * 0.42;
    // Colours run from hot to burnt, so both distance and step push the index up: step 0 uses 0
    // and 1, step 3 uses 2 to 4.
    const heat = Math.min(colours.length - 1, Math.floor((away / reach) * 2.4 + step * 0.8));
    const colour = shade(hex(colours[heat]!), 0.85 + 0.3 * random());
    const [x, y] = [32 + Math.cos(angle) * away, 32 + Math.sin(angle) * away];
    // In the last two steps every second pixel near a puff's rim keeps what was there, which makes
    // the smoke look thin.
    pic.ellipse(x, y, radius, radius, (px, py, dx, dy) =>
      step > 1 && (px + py) % 2 && dx * dx + dy * dy > 0.4 ? pic.get(px, py) : colour,
    );
  }
  return pic;
}

const fire = ['#fffbe0', '#ffd040', '#f07818', '#a03010', '#504440', '#38343c'];
const glass = ['#f0fff4', '#90f0a8', '#40c060', '#20703c', '#184028', '#184028'];

/** Static objects, projectiles and effects by name. */
export function staticSprites(): PictureSet {
  const painters: Record<string, () => Picture> = {
    blood: () => patch(3, '#8c1010', '#d84040', 26),
    puddle: () => patch(5, '#3c6c98', '#b0dcf4', 30),
    rubble,
    fire0: () => fireball(0),
    fire1: () => fireball(0.45),
    flask,
    rocket,
    puff0: () => blast(1, 12, glass),
    puff1: () => blast(3, 13, glass),
  };
  // The model is built inside the closure, so only when its picture is painted. A name that is
  // already in the table would be replaced.
  for (const [name, parts] of Object.entries(furniture)) painters[name] = () => draw(parts(), { pitch: 0.16 });
  for (const [name, parts] of Object.entries(goods)) painters[name] = () => draw(parts(), { pitch: 0.35, cy: 60 });
  for (const step of [0, 1, 2, 3]) painters[`boom${step}`] = () => blast(step, 27, fire);
  return pictureSet(painters);
}
