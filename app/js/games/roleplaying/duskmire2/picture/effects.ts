/** What flies, burns, flashes and fades. Everything follows from its own time. */
import type { Place } from '#lib/cells.ts';
import { hash2, rgb, TAU } from '../rules/core.ts';
import type { Effect, GroundEffect, Missile } from '../rules/types.ts';
import { ACROSS, DOWN } from './ground.ts';
import { additive, clear, INK, line, oval, type Pen, poly, shade } from './shapes.ts';

export const ELEMENTS: Readonly<Record<string, string>> = {
  fire: '#ff8030',
  cold: '#90d0ff',
  light: '#c0d0ff',
  poison: '#70d040',
  magic: '#d0a0ff',
  nature: '#90d060',
  holy: '#fff0a0',
  phys: '#e0d8c0',
  blood: '#b01818',
  bone: '#e0d8c0',
};
/**
 * A missing element counts as magic, and a name not in the table gets that same colour.
 */
export const elementColour = (element: string | undefined): string => ELEMENTS[element ?? 'magic'] ?? '#d0a0ff';

/** A disc of light that fades toward its rim. */
export function glow(c: Pen, x: number, y: number, r: number, col: string, a: number): void {
  additive(c, () =>
    disc(c, x, y, r, col, [
      [0, a],
      [1, 0],
    ]),
  );
}
function disc(
  c: Pen,
  x: number,
  y: number,
  r: number,
  col: string,
  stops: readonly (readonly [number, number])[],
): void {
  const channels = rgb(col).join(',');
  // The gradient ends at the radius of the oval it fills, so a last stop of 0 leaves no visible
  // rim.
  const light = c.createRadialGradient(x, y, 0, x, y, r);
  for (const [at, alpha] of stops) light.addColorStop(at, `rgba(${channels},${alpha})`);
  oval(c, light, x, y, r);
}
/** The same with a white core, in the way of drawing that is set. */
export function glowAt(c: Pen, x: number, y: number, r: number, col: string, a: number): void {
  const channels = rgb(col).join(',');
  const light = c.createRadialGradient(x, y, 0, x, y, r);
  light.addColorStop(0, `rgba(255,255,255,${a})`);
  light.addColorStop(0.3, `rgba(${channels},${a})`);
  light.addColorStop(1, `rgba(${channels},0)`);
  oval(c, light, x, y, r);
}

export function flame(c: Pen, x: number, y: number, s: number, t: number): void {
  additive(c, () => {
    for (let i = 0; i < 6; i++) {
      // Phases 1.7 apart keep the six tongues from swaying together; with `s` 1 they stand from -5
      // to 5 around `x`, in three staggered heights.
      const p = 7 * t + 1.7 * i;
      const [fx, fy] = [x + 3 * s * Math.sin(p) + 2 * s * (i - 2.5), y - 3 * s * (i % 3)];
      const h = s * (14 + 5 * Math.sin(1.3 * p));
      // The inner radius has to stay below the outer one, so small flames take 0.3 of their height
      // instead of 1.
      const light = c.createRadialGradient(fx, fy - 0.3 * h, Math.min(1, 0.3 * h), fx, fy - 0.3 * h, 0.7 * h);
      light.addColorStop(0, 'rgba(255,240,180,0.9)');
      light.addColorStop(0.4, 'rgba(255,140,30,0.6)');
      light.addColorStop(1, 'rgba(160,30,0,0)');
      oval(c, light, fx, fy - 0.3 * h, 0.35 * h, 0.7 * h);
    }
  });
}

/** A gate of light that stands on its point. */
export function drawPortal(c: Pen, x: number, y: number, t: number, colour: string): void {
  additive(c, () => {
    glowAt(c, x, y - 36, 46, colour, 0.3);
    for (let ring = 0; ring < 5; ring++) {
      c.strokeStyle = clear(ring % 2 ? '#ffffff' : colour, 0.55 - ring * 0.08);
      c.lineWidth = 2.6 - ring * 0.3;
      c.beginPath();
      // Each ring is an open arc of 4.4 radians, and its gap shows the turning; the innermost runs
      // 2.2 times as fast as the outermost.
      c.ellipse(
        x,
        y - 36,
        20 - ring * 3.4,
        34 - ring * 5,
        Math.sin(t * 1.6 + ring) * 0.1,
        t * (1 + ring * 0.3),
        t * (1 + ring * 0.3) + 4.4,
      );
      c.stroke();
    }
    for (let spark = 0; spark < 9; spark++) {
      // The nine sparks are spread evenly over one climb. They fade to nothing at the top, which
      // hides the jump back to the foot.
      const rise = (t * 0.5 + spark / 9) % 1;
      const angle = spark * 2.4 + t * 2;
      oval(c, clear(colour, 1 - rise), x + Math.cos(angle) * 20 * (1 - rise * 0.5), y - rise * 70, 1.3);
    }
  });
  oval(c, clear(colour, 0.25), x, y, 22, 8);
}

// ── What flies ──

export function drawMissile(c: Pen, missile: Missile, x: number, y: number, t: number): void {
  const { def, vx, vy, seed } = missile;
  const { shape, col, size = 1, el } = def;
  // Velocity is on the map, so it is slanted to the screen first: equal positive `vx` and `vy`
  // give no sideways part, and the missile points straight down.
  const turn = Math.atan2((vx + vy) * DOWN, (vx - vy) * ACROSS);
  // The shadow comes before the translate and lies 30 pixels lower for each unit of height, so it
  // shows how high the missile flies.
  oval(c, 'rgba(0,0,0,.25)', x, y + 30 * missile.z, 6 * size, 3 * size);
  // Pairs with the restore at the end; a return in between would leave the translation and
  // rotation on for whatever is drawn next.
  c.save();
  c.translate(x, y);
  // From here ahead is +x for the turned shapes. Hammer and rock spin by themselves below, and the
  // star needs its rings upright.
  if (shape !== 'hammer' && shape !== 'star' && shape !== 'rock' && shape !== 'bomb') c.rotate(turn);
  const trail = (long: number, wide: number) => {
    // Runs from the far end to the near one, so the stronger blots (0.1 up to 0.4) cover the
    // weaker.
    for (let at = 4; at > 0; at--)
      oval(
        c,
        clear(col, 0.5 - at * 0.1),
        -at * long,
        Math.sin(t * 40 + at + seed) * 1.4,
        wide * (1 - at * 0.14),
        wide * (0.8 - at * 0.14),
      );
  };
  if (shape === 'arrow') {
    if (el && el !== 'phys') glow(c, 0, 0, 18, col, 0.5);
    line(c, INK, 2.6, [-15, 0], [6, 0]);
    line(c, el ? shade(col, 0.2) : '#c8b088', 1.4, [-14, 0], [5, 0]);
    poly(
      c,
      [
        [4, -2.6],
        [10, 0],
        [4, 2.6],
      ],
      '#d8dce4',
    );
    poly(
      c,
      [
        [-16, -3],
        [-10, 0],
        [-16, 3],
      ],
      '#a04030',
    );
  } else if (shape === 'spear') {
    if (el) glow(c, 0, 0, 26, col, 0.5);
    line(c, INK, 4, [-20, 0], [12, 0]);
    line(c, '#8a6a40', 2.4, [-19, 0], [11, 0]);
    poly(
      c,
      [
        [9, -3.4],
        [20, 0],
        [9, 3.4],
      ],
      '#d8dce4',
      { stroke: INK },
    );
  } else if (shape === 'bolt') {
    trail(6 * size, 4.4 * size);
    additive(c, () => {
      glowAt(c, 0, 0, 18 * size, col, 0.7);
      oval(c, clear(col, 0.9), 0, 0, 8 * size, 3.4 * size);
      oval(c, '#ffffff', 2, 0, 4.4 * size, 1.8 * size);
    });
  } else if (shape === 'ball' || shape === 'bomb') {
    trail(5 * size, 6 * size);
    additive(c, () => glowAt(c, 0, 0, 24 * size, col, 0.6));
    oval(c, shade(col, -0.2), 0, 0, 6.5 * size);
    oval(c, shade(col, 0.55), -1.6, -1.8, 3.4 * size);
    if (el === 'cold' && size > 1.5)
      for (let spike = 0; spike < 8; spike++) {
        const angle = spike * 0.785 + t * 9;
        line(c, '#e8f8ff', 1.4, [0, 0], [Math.cos(angle) * 15, Math.sin(angle) * 15]);
      }
  } else if (shape === 'spark') {
    additive(c, () => {
      glowAt(c, 0, 0, 22, col, 0.5);
      // The tip stays at y 0 while the four joints behind it jitter. Both strokes share these
      // points, so the white core lies in the middle of the coloured line.
      const kinks = [0, 1, 2, 3, 4].map((at) => [9 - at * 6, at ? Math.sin(t * 80 + at * 4 + seed) * 6 : 0] as const);
      line(c, clear(col, 0.8), 3.4, ...kinks);
      line(c, '#ffffff', 1.3, ...kinks);
    });
  } else if (shape === 'hammer') {
    c.rotate(t * 14);
    glow(c, 0, 0, 28, col, 0.5);
    line(c, '#7a6a50', 3, [-11, 0], [8, 0]);
    poly(
      c,
      [
        [3, -8],
        [12, -8],
        [12, 8],
        [3, 8],
      ],
      col,
      { grad: true, stroke: INK },
    );
  } else if (shape === 'star') {
    // Rings climb 11 pixels apiece and widen, from a radius of 4 at the bottom to 13.6 at the top
    // for size 1, which makes a funnel.
    for (let ring = 0; ring < 4; ring++) {
      c.strokeStyle = clear(col, 0.6 - ring * 0.1);
      c.lineWidth = 2;
      c.beginPath();
      c.ellipse(
        Math.sin(t * 9 + ring) * 3,
        16 - ring * 11,
        (5 + ring * 4) * size * 0.8,
        (2 + ring * 1.4) * size * 0.8,
        0,
        t * 12 + ring,
        t * 12 + ring + 5,
      );
      c.stroke();
    }
  } else if (shape === 'rock') {
    c.rotate(t * 6);
    oval(c, INK, 0, 0, 9.5 * size, 8.5 * size);
    oval(c, col, 0, 0, 8.5 * size, 7.5 * size);
    oval(c, shade(col, 0.25), -2.5, -2.5, 4, 3);
  } else if (shape === 'bone') {
    glow(c, 0, 0, 16 * size, '#c0e0c0', 0.4);
    poly(
      c,
      [
        [-12 * size, -2.4],
        [8 * size, -2.8 * size],
        [15 * size, 0],
        [8 * size, 2.8 * size],
        [-12 * size, 2.4],
      ],
      col,
      { grad: true, stroke: INK },
    );
  } else if (shape === 'wave') {
    additive(c, () => {
      c.strokeStyle = clear(col, 0.38);
      c.lineWidth = 4;
      c.beginPath();
      // Centre -9 plus radius 13 puts the crest at x 4, where the oval below thickens it.
      c.arc(-9, 0, 13, -0.9, 0.9);
      c.stroke();
      oval(c, clear(col, 0.45), 4, 0, 2, 5);
    });
  } else for (let at = 0; at < 6; at++) line(c, clear(col, 0.9), 1.2, [0, 0], [Math.cos(at) * 9, Math.sin(at) * 9]);
  c.restore();
}

// ── What lies on the ground for a while ──

export function drawGroundEffect(c: Pen, effect: GroundEffect, x: number, y: number, t: number): void {
  const { k, r, dur, el } = effect;
  const [rx, ry] = [r * ACROSS * 1.3, r * DOWN * 1.3];
  // Opacity starts at 0.3, is full after 0.175 and falls over the last 0.5 of the time: with `dur`
  // 4 and `t` 3.75 it is 0.5. The floor of 0 matters because a canvas ignores a negative alpha and
  // would keep the old one.
  const left = Math.max(0, Math.min(1, (dur - effect.t) * 2, effect.t * 4 + 0.3));
  const colour = elementColour(el);
  c.globalAlpha = left;
  if (k === 'firewall') {
    glow(c, x, y - 6, 34 * Math.max(0.8, r), '#ff7020', 0.22);
    // Adding the place to the time keeps neighbouring fires from flickering in step.
    flame(c, x - 6, y + 2, 1.1 + r * 0.3, t + x);
    flame(c, x + 8, y - 2, 0.8 + r * 0.3, t * 1.1 + y);
  } else if (k === 'web') {
    c.strokeStyle = 'rgba(230,235,225,.6)';
    c.lineWidth = 1;
    for (let ring = 1; ring < 4; ring++) {
      c.beginPath();
      c.ellipse(x, y, (rx * ring) / 3, (ry * ring) / 3, 0, 0, TAU);
      c.stroke();
    }
    for (let ray = 0; ray < 8; ray++)
      line(c, 'rgba(230,235,225,.6)', 1, [x, y], [x + Math.cos(ray * 0.785) * rx, y + Math.sin(ray * 0.785) * ry]);
  } else if (k === 'cloud') {
    for (let puff = 0; puff < 9; puff++) {
      const angle = puff * 2.4 + t * 0.6;
      // This depends on the puff's number alone, so a puff circles at a fixed distance while time
      // changes just its angle.
      const far = hash2(puff, 3, 1) * 0.8;
      oval(
        c,
        clear(shade(colour, -0.2), 0.2),
        x + Math.cos(angle) * rx * far,
        y - 10 + Math.sin(angle) * ry * far,
        22,
        13,
      );
    }
  } else if (k === 'storm') {
    const isFire = el === 'fire';
    for (let drop = 0; drop < 16; drop++) {
      const fall = (t * 1.7 + hash2(drop, 1, 3)) % 1;
      // Counts the falls of this drop. It steps up at the very moment `fall` wraps to 0, so a
      // landing place holds for one whole fall and then changes: a sum of 5.3 means fall 0.3 of
      // turn 5, plus 7 per drop to keep drops apart.
      const turn = Math.floor(t * 1.7 + hash2(drop, 1, 3)) + drop * 7;
      const [dx, dy] = [(hash2(turn, 2, 5) - 0.5) * 2 * rx, (hash2(turn, 4, 5) - 0.5) * 2 * ry];
      line(
        c,
        clear(isFire ? '#ffb060' : '#d8f0ff', 0.85),
        isFire ? 3 : 2,
        [x + dx + 12 * (1 - fall), y + dy - 150 * (1 - fall)],
        [x + dx + 9 * (1 - fall), y + dy - 150 * (1 - fall) + 12],
      );
      if (fall > 0.86) glow(c, x + dx, y + dy, 12, colour, 0.6);
    }
    c.strokeStyle = clear(colour, 0.3);
    c.lineWidth = 1.5;
    c.beginPath();
    c.ellipse(x, y, rx, ry, 0, 0, TAU);
    c.stroke();
  } else if (k === 'spikes') {
    for (let spike = 0; spike < 11; spike++) {
      const [dx, dy] = [(hash2(spike, 1, 9) - 0.5) * 1.7 * rx, (hash2(spike, 2, 9) - 0.5) * 1.7 * ry];
      // The spikes shoot up to between 16 and 34 pixels and are full grown when `t` reaches 0.2.
      const high = (16 + hash2(spike, 3, 9) * 18) * Math.min(1, effect.t * 5);
      poly(
        c,
        [
          [x + dx - 4, y + dy],
          [x + dx + 2, y + dy - high],
          [x + dx + 5, y + dy + 1],
        ],
        el === 'cold' ? '#c0e8ff' : '#c8b898',
        { grad: true, stroke: INK },
      );
    }
  } else {
    // It will strike here: one has as long as the ring needs to close.
    const share = Math.min(1, effect.t / dur);
    // The outer ring keeps the full reach and the inner one shrinks onto the centre; a quarter of
    // the way through it has 0.75 of the radius.
    for (const [size, alpha] of [
      [1, 0.8],
      [1 - share, 0.95],
    ] as const) {
      c.strokeStyle = clear('#ff5030', alpha);
      c.lineWidth = 2;
      c.beginPath();
      c.ellipse(x, y, rx * size, ry * size, 0, 0, TAU);
      c.stroke();
    }
    oval(c, `rgba(255,60,20,${0.1 + 0.14 * share})`, x, y, rx, ry);
    // The falling light enters at half time, 120 pixels right and 340 above, and meets the centre
    // as the ring closes; at share 0.75 it is 60 and 170 away.
    if (share > 0.5) glow(c, x + 120 * (1 - share) * 2, y - 340 * (1 - share) * 2, 30, '#ff9030', 0.9);
  }
  c.globalAlpha = 1;
}

// ── What lasts for a moment ──

type Spot = Place;
export function drawEffect(
  c: Pen,
  effect: Effect,
  at: Spot,
  toScreen: (x: number, y: number, z?: number) => Spot,
): void {
  // `s` has two uses: it varies the scatter of a hit, and it is the direction of a stream in
  // radians on the map.
  const { k, t, dur, el, s = 0, r = 1 } = effect;
  const share = Math.min(1, t / dur);
  const colour = effect.c ?? elementColour(el);
  const { x, y } = at;
  const [rx, ry] = [r * ACROSS * 1.3, r * DOWN * 1.3];
  if (k === 'hit') {
    // Hits are drawn outside the additive block below, so dark drops such as blood keep their
    // colour instead of brightening the ground. The squared share pulls them down ever faster.
    for (let drop = 0; drop < 7; drop++) {
      const angle = s * 9 + drop * 0.9;
      const far = share * (14 + hash2(drop, Math.floor(s * 99), 2) * 16);
      oval(
        c,
        clear(colour, 1 - share),
        x + Math.cos(angle) * far,
        y + Math.sin(angle) * far * 0.7 + share * share * 20,
        2.6 * (1 - share * 0.6),
      );
    }
    if (el !== 'blood' && el !== 'bone') glow(c, x, y, 22, colour, 0.8 * (1 - share));
    return;
  }
  if (k === 'bolt') {
    // A bolt must carry at least two points; further ones are ignored, and `at` is not used.
    const [from, to] = effect.pts!.map((point) => toScreen(point.x, point.y, 1));
    additive(c, () => {
      for (const [width, tone] of [
        [5, clear('#8090ff', 0.5 * (1 - share))],
        [1.8, clear('#ffffff', 1 - share)],
      ] as const) {
        const kinks = Array.from({ length: 8 }, (_, step) => {
          const along = step / 7;
          // Steps 0 and 7 get no offset, which pins the ends. The seed changes 30 times per unit
          // of time and is equal for both widths, so core and halo follow the same path.
          const off = step % 7 ? (hash2(step, Math.floor(t * 30), 4) - 0.5) * 26 : 0;
          return [from!.x + (to!.x - from!.x) * along + off * 0.5, from!.y + (to!.y - from!.y) * along + off] as const;
        });
        line(c, tone, width, ...kinks);
      }
    });
    return;
  }
  if (k === 'stream') {
    additive(c, () => {
      for (let puff = 0; puff < 14; puff++) {
        const far = ((puff / 14 + share) % 1) * r;
        const angle = s + (hash2(puff, 2, 8) - 0.5) * 0.8;
        // The cone is laid out on the map, 0.4 radians to either side, and projected afterwards,
        // so that it foreshortens with the ground.
        const spot = toScreen(effect.x + Math.cos(angle) * far, effect.y + Math.sin(angle) * far, 0.8);
        glowAt(c, spot.x, spot.y, 8 + far * 5, colour, 0.34 * (1 - far / r + 0.2));
      }
    });
    return;
  }
  additive(c, () => {
    if (k === 'blast' || k === 'slam') {
      glowAt(c, x, y, (0.4 + share * 0.8) * rx + 8, colour, 0.8 * (1 - share));
      for (let ray = 0; ray < 12; ray++) {
        const angle = ray * 0.524;
        oval(
          c,
          clear(colour, 1 - share),
          x + Math.cos(angle) * share * rx * 1.2,
          y + Math.sin(angle) * share * ry * 1.2 - share * 14,
          3.6 * (1 - share) + 0.5,
        );
      }
    } else if (k === 'ring' || k === 'static') {
      for (const late of [0, 0.18]) {
        // The second ring trails by 0.18. Without the floor it would begin with a negative radius,
        // on which `ellipse` throws.
        const size = Math.max(0, share - late);
        c.strokeStyle = clear(colour, (1 - share) * 0.9);
        c.lineWidth = 4 - late * 10;
        c.beginPath();
        c.ellipse(x, y, rx * size, ry * size, 0, 0, TAU);
        c.stroke();
      }
      if (k === 'static')
        for (let ray = 0; ray < 9; ray++) {
          // The whole-number step makes the rays leap 20 times per unit of time instead of turning
          // smoothly.
          const angle = ray * 0.7 + Math.floor(t * 20);
          line(
            c,
            clear('#d0e0ff', 1 - share),
            1.6,
            [x, y - 20],
            [x + Math.cos(angle) * rx * 0.5 + 6, y + Math.sin(angle) * ry * 0.5 - 8],
            [x + Math.cos(angle) * rx, y + Math.sin(angle) * ry],
          );
        }
    } else if (k === 'curse') {
      c.strokeStyle = clear(CURSES[effect.sub ?? ''] ?? '#ff4040', 1 - share);
      c.lineWidth = 2.4;
      c.beginPath();
      c.ellipse(x, y, rx * (0.6 + share * 0.4), ry * (0.6 + share * 0.4), 0, 0, TAU);
      c.stroke();
      // The motes read the ring's colour and fading alpha back from the pen, so nothing may set
      // `strokeStyle` in between.
      for (let mote = 0; mote < 12; mote++)
        oval(
          c,
          c.strokeStyle as string,
          x + Math.cos(mote) * rx * hash2(mote, 1, 1),
          y + Math.sin(mote * 2) * ry - share * 40,
          1.8,
        );
    } else if (k === 'spark') {
      glowAt(c, x, y, 20 * (1 - share) + 4, colour, 1 - share);
    } else {
      // Something comes, goes, is blessed, or has learned: rings rise around it.
      const tone = k === 'lvlup' ? '#ffe070' : k === 'tele' ? '#80a0ff' : colour;
      for (let ring = 0; ring < 4; ring++) {
        // Rings 22 pixels apart wrap at 84 and come in again at the foot. Just below the wrap the
        // radii are still about 11.6 and 5.1, so they never turn negative.
        const high = (share * 80 + ring * 22) % 84;
        c.strokeStyle = clear(tone, (1 - share) * 0.9);
        c.lineWidth = 2.4;
        c.beginPath();
        c.ellipse(x, y - high, 25 - high * 0.16, 11 - high * 0.07, 0, 0, TAU);
        c.stroke();
      }
      glowAt(c, x, y - 30, k === 'lvlup' ? 70 : 46, tone, 0.5 * (1 - share));
    }
  });
}

export const CURSES: Readonly<Record<string, string>> = {
  amplify: '#ff4040',
  weaken: '#d0c040',
  iron_maiden: '#c0c0c0',
  life_tap: '#ff2060',
  decrepify: '#8040c0',
  inner_sight: '#ff80ff',
};
