/*
 * Composes the animated title picture from back to front: sky, turning earth, moon ground, then
 * the figures. The two still layers hold what does not move, and paint adds the rest for the given
 * time. The crystal is split between the layers, its back in the ground and its front drawn over
 * the seated figure.
 */
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';
import { crystal, crystalFront, earth, moonGround, space } from './props.ts';

const sky = still((buf) => space(buf, 11, 150));
const ground = still((buf) => {
  moonGround(buf, 3, 146);
  // A hill in the shade, on which one can read.
  new Pen(buf).part(new Pen(buf).path('M214 200 Q226 118 262 106 Q300 98 330 112 L330 200 Z'), C.night, {
    b: 0,
    sh: 0,
    hi: 1,
    ol: C.night[1],
  });
  crystal(new Pen(buf), 154, 178, 1.3, true);
});

/** Three out of one, and somebody who sits in glass and is glad of it. */
export const title = titleScreen({
  name: 'LUNEWICK',
  motto: 'Все спокойны. Пора беспокоиться.',
  paint(frame, time, art) {
    blit(frame, sky(), 0, 0);
    earth(new Pen(frame), 44, 96, 25, { greenmere: true, ring: true, k: Math.floor(time * 6) % 8 });
    blit(frame, ground(), 0, 0);
    art.spr(
      frame,
      'oddrick6',
      { dir: 's', blink: time % 5 < 0.2 },
      0.9,
      154,
      168 + Math.round(Math.sin(time * 1.4) * 2),
    );
    // Position and scale must match the crystal call in the ground layer, or the two halves of the
    // glass come apart.
    crystalFront(frame, 154, 178, 1.3);
    art.spr(frame, 'drovik', { dir: 'e', blink: time % 4 < 0.15 }, 1.2, 76, 197);
    // Negative sine values are cut to 0, so a figure rests on the ground for half of the cycle.
    // The argument shifts the phase and keeps the two hoppers out of step.
    const hop = (at: number) => Math.max(0, Math.sin(time * 3 + at * 1.7)) * 5;
    art.spr(
      frame,
      'plimbred',
      { dir: 'w', act: time % 3 < 0.5 ? 'shoot' : '', anim: Math.floor(time * 10) % 4 },
      0.9,
      198,
      186 - hop(0),
    );
    art.spr(
      frame,
      'plimbgreen',
      { dir: 'w', act: 'eat', anim: Math.floor(time * 6) % 4 },
      0.9,
      116,
      198 - hop(1) * 0.3,
    );
    art.spr(frame, 'plimbblue', { dir: 'w', anim: Math.floor(time * 2) % 4 }, 0.9, 196, 198);
  },
});
