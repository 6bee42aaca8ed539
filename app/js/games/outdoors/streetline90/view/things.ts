/*
 * Draws trees, street props and pickups on a canvas out of plain boxes, discs and strokes. Trees
 * are painted into a picture of their own, while props and pickups go straight to the pen passed
 * in. Low props are painted round 0, 0 under a pen that has been moved, turned and scaled; tall
 * ones ask proj for each point and multiply their line widths and radii by zoom themselves.
 * Pickups are drawn round the origin too, but there the caller has to place the pen first.
 */
import { paint } from '#kits/games/pictures.ts';
import { hash2 } from '../rules/core.ts';
import type { Prop } from '../rules/street-things.ts';
import type { Project } from './buildings.ts';
import type { Pen } from './ground.ts';
import { darker, lighter } from './tints.ts';

/** Crowns in September: some are still green, and the rowans know that winter will be long. */
const crowns = ['#5c7a34', '#6a8238', '#8a8c34', '#c09a30', '#b8762c', '#54703a', '#7a8a3c', '#a8482c'];

export const treePicture = (kind: number): HTMLCanvasElement =>
  paint(128, 128, (pen) => {
    // The kind wraps round the eight crowns, so 9 gets the colour of 1. It must be a whole number
    // from 0 up, or no colour is found.
    const colour = crowns[kind % crowns.length]!;
    // Each layer has smaller leaves and a shorter reach than the one before, so the dark ones stay
    // visible round the rim. The seeds size and size + 1 differ between layers; two equal sizes
    // would put leaves in the same places.
    for (const [shade, count, reach, size] of [
      [darker(colour, 0.45), 20, 42, 17],
      [darker(colour, 0.14), 26, 38, 14],
      [colour, 26, 34, 11],
      [lighter(colour, 0.24), 20, 27, 7],
      [lighter(colour, 0.42), 14, 20, 4],
    ] as const)
      for (let at = 0; at < count; at++) {
        const angle = hash2(at, kind, size) * 6.28;
        // The square root keeps the leaves from crowding at the centre. With a hash from 0 to 1,
        // the outermost dark leaf ends at 42 + 17 × 1.2 = 62.4, just inside the 64 pixels from
        // centre to edge.
        const r = reach * Math.sqrt(hash2(at, kind, size + 1));
        // The light comes from the upper right.
        const lift = (17 - size) * 0.55;
        pen.fillStyle = shade;
        pen.beginPath();
        pen.arc(
          64 + Math.cos(angle) * r + lift,
          64 + Math.sin(angle) * r - lift,
          size * (0.7 + 0.5 * hash2(at, kind, 3)),
          0,
          7,
        );
        pen.fill();
      }
  });

const box = (pen: Pen, colour: string, x: number, y: number, width: number, height: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, width, height);
};
const disc = (pen: Pen, colour: string, x: number, y: number, r: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // An end angle of 7 is past a full turn of about 6.28, so the canvas draws the whole circle.
  pen.arc(x, y, r, 0, 7);
  pen.fill();
};

type PaintFlat = (pen: Pen, prop: Prop, time: number) => void;

/** Low things, in their own frame. */
const flat: Readonly<Partial<Record<Prop['type'], PaintFlat>>> = {
  bench(pen) {
    box(pen, 'rgba(16,18,30,0.3)', -17, -1, 34, 10);
    for (const y of [-5, -1.6, 1.8]) box(pen, '#9a6a3c', -17, y, 34, 2.6);
    box(pen, '#7a5230', -17, 5, 34, 2);
  },
  block(pen) {
    box(pen, 'rgba(16,18,30,0.35)', -16, -5, 34, 16);
    box(pen, '#a8a498', -17, -8, 34, 15);
    for (const x of [-13, -1, 11]) box(pen, '#c83a2a', x, -8, 6, 15);
  },
  flowers(pen, { v }) {
    disc(pen, '#8a8478', 0, 0, 20);
    disc(pen, '#5a4a34', 0, 0, 17);
    for (let at = 0; at < 26; at++) {
      const r = 15 * Math.sqrt(hash2(at, 3, 5));
      // 2.4 radians is close to the golden angle, so flowers that follow each other land far
      // apart. A v of 0.5 starts the colours two places further on.
      const angle = at * 2.4;
      disc(
        pen,
        ['#d8442e', '#e8c040', '#e8e0e0', '#b85aa0'][(at + Math.floor(v * 4)) % 4]!,
        Math.cos(angle) * r,
        Math.sin(angle) * r,
        2,
      );
    }
  },
  bin(pen) {
    disc(pen, '#5a6a5a', 0, 0, 5);
  },
  cart(pen) {
    box(pen, '#e8e4d8', -14, -9, 28, 18);
    box(pen, '#3a8ac0', -14, -9, 28, 5);
    disc(pen, '#f4f0e4', 0, 3, 4);
  },
};

interface Moment {
  dusk: number;
  time: number;
}

/** Things that stand up: their foot, and what the camera sees of the rest. */
export function paintProp(pen: Pen, prop: Prop, proj: Project, zoom: number, { time }: Moment) {
  const { type, x, y, a, v } = prop;
  // A type with no painter in flat goes on to the branches below; one that matches none of those
  // is not drawn.
  const low = flat[type];
  const [bx, by] = proj(x, y, 0);
  if (low) {
    pen.save();
    pen.translate(bx, by);
    pen.rotate(a);
    pen.scale(zoom, zoom);
    low(pen, prop, time);
    pen.restore();
    return;
  }
  if (type === 'lamp') return lamp(pen, prop, proj, zoom);
  if (type === 'figure') return figure(pen, prop, proj, zoom);
  if (type === 'phone' || type === 'kiosk') {
    const [half, high] = type === 'phone' ? [8, 30] : [23, 34];
    // The v of a kiosk picks its colour and must stay below 1: 0.6 gives index 2, but 1 would give
    // 4, past the end of the list.
    const colour = type === 'phone' ? '#c8402e' : ['#4a8a9c', '#c8a040', '#7a9a54', '#b85a48'][Math.floor(v * 4)]!;
    booth(pen, proj, x, y, half, high, colour);
    const [tx, ty] = proj(x, y, high);
    if (type === 'phone') {
      box(pen, '#f4ecd8', tx - 5 * zoom, ty - 2.4 * zoom, 10 * zoom, 4.8 * zoom);
      box(pen, '#c8402e', tx - 3.4 * zoom, ty - 0.8 * zoom, 6.8 * zoom, 1.6 * zoom);
    } else
      for (let at = -2; at < 3; at++)
        box(pen, lighter(colour, 0.5), tx + (at * 9 - 2) * zoom, ty - 21 * zoom, 4 * zoom, 42 * zoom);
  }
}

function booth(pen: Pen, proj: Project, x: number, y: number, half: number, high: number, colour: string): void {
  const corners = [
    [x - half, y - half],
    [x + half, y - half],
    [x + half, y + half],
    [x - half, y + half],
  ] as const;
  const path = (points: readonly (readonly [number, number])[], tint: string) => {
    pen.fillStyle = tint;
    pen.beginPath();
    pen.moveTo(...points[0]!);
    for (const point of points.slice(1)) pen.lineTo(...point);
    pen.fill();
  };
  // Neighbouring walls get different tints so that the corner between them shows. All four are
  // drawn, without asking which ones face the camera.
  for (let at = 0; at < 4; at++) {
    const [one, two] = [corners[at]!, corners[(at + 1) % 4]!];
    path(
      [proj(one[0], one[1], 0), proj(two[0], two[1], 0), proj(two[0], two[1], high), proj(one[0], one[1], high)],
      darker(colour, at % 2 ? 0.25 : 0.45),
    );
  }
  // The roof goes last, to cover whatever part of the walls falls inside its outline.
  path(
    corners.map(([px, py]) => proj(px, py, high)),
    colour,
  );
}

function lamp(pen: Pen, { x, y, a, down, downA = 0 }: Prop, proj: Project, zoom: number): void {
  const [bx, by] = proj(x, y, 0);
  pen.strokeStyle = '#3c4044';
  pen.lineWidth = 2.4 * zoom;
  pen.beginPath();
  pen.moveTo(bx, by);
  // A fallen lamp keeps its foot and lies 58 units along downA; a standing one rises to 74 and
  // reaches 22 along a.
  if (down) {
    const [ex, ey] = proj(x + Math.cos(downA) * 58, y + Math.sin(downA) * 58, 2);
    pen.lineTo(ex, ey);
    pen.stroke();
    disc(pen, '#8a8c88', ex, ey, 3.6 * zoom);
    return;
  }
  const top = proj(x, y, 74);
  const arm = proj(x + Math.cos(a) * 22, y + Math.sin(a) * 22, 78);
  pen.lineTo(...top);
  pen.lineTo(...arm);
  pen.stroke();
  disc(pen, '#d8d4c4', arm[0], arm[1], 3.8 * zoom);
}

/** Somebody of stone, who points somewhere. */
function figure(pen: Pen, { x, y, v }: Prop, proj: Project, zoom: number): void {
  // Both blocks start at the ground, so the taller one must come second to show in front of its
  // plinth.
  booth(pen, proj, x, y, 16, 22, '#7a4a44');
  booth(pen, proj, x, y, 9, 62, '#86888a');
  const [tx, ty] = proj(x, y, 78);
  const [hx, hy] = proj(x + Math.cos(v * 6) * 22, y + Math.sin(v * 6) * 22, 76);
  pen.strokeStyle = '#9a9c9e';
  pen.lineWidth = 5 * zoom;
  pen.beginPath();
  pen.moveTo(tx, ty);
  pen.lineTo(hx, hy);
  pen.stroke();
  disc(pen, '#9a9c9e', tx, ty, 8 * zoom);
  disc(pen, '#b8babc', tx, ty, 4.6 * zoom);
}

const icons: Readonly<Record<string, (pen: Pen) => void>> = {
  health(pen) {
    box(pen, '#f4f0e8', -7, -6, 14, 12);
    box(pen, '#d83a2a', -1.6, -4.6, 3.2, 9.2);
    box(pen, '#d83a2a', -4.6, -1.6, 9.2, 3.2);
  },
  armor(pen) {
    box(pen, '#4a5a74', -6, -6, 12, 13);
    for (const y of [-4, 0, 4]) box(pen, '#6a7c98', -6, y, 12, 1.4);
  },
  bribe(pen) {
    box(pen, '#e8e0cc', -8, -5, 16, 10);
    pen.strokeStyle = '#8a7c5c';
    pen.beginPath();
    pen.moveTo(-8, -5);
    pen.lineTo(0, 1);
    pen.lineTo(8, -5);
    pen.stroke();
  },
  money(pen) {
    // The last note lies on top, so the light middle one shows only as a strip 2 high, from 1 to
    // 3.
    for (const at of [2, 0, -2]) box(pen, at ? '#6a9a5a' : '#8aba74', -8, -4 + at, 16, 7);
    disc(pen, '#e8f0d8', 0, -2, 2.4);
  },
  parcel(pen) {
    box(pen, '#b88a54', -8, -6, 16, 12);
    box(pen, '#e8dcc0', -1, -6, 2, 12);
    box(pen, '#e8dcc0', -8, -1, 16, 2);
  },
  frenzy(pen) {
    disc(pen, '#d8442c', 0, 0, 8);
    disc(pen, '#ff8a50', -2, -2, 4);
    box(pen, '#f4e8c0', -8, 3, 16, 2);
  },
  life(pen) {
    box(pen, '#e8a0b8', -7, -7, 5, 12);
    box(pen, '#e8a0b8', 2, -7, 5, 12);
    box(pen, '#f8e8f0', -7, -7, 5, 3);
    box(pen, '#f8e8f0', 2, -7, 5, 3);
    disc(pen, '#e8a0b8', -2, 5, 3.4);
    disc(pen, '#e8a0b8', 7, 5, 3.4);
  },
  molotov(pen) {
    box(pen, '#7a2a3a', -4, -5, 8, 11);
    box(pen, '#e8dcc0', -2, -9, 4, 4);
  },
  petard(pen) {
    box(pen, '#d83a2a', -3, -6, 6, 12);
    disc(pen, '#ffe080', 0, -8, 2);
  },
  stick(pen) {
    pen.save();
    pen.rotate(-0.7);
    box(pen, '#b08a50', -11, -1.4, 22, 2.8);
    box(pen, '#b08a50', 9, -1.4, 3, 8);
    pen.restore();
  },
};

export function paintPickup(pen: Pen, type: string, time: number): void {
  // The glow swells between 11 and 15. Alpha goes back to 1 before the icon, which would otherwise
  // be see-through.
  pen.globalAlpha = 0.3;
  disc(pen, '#ffe8a0', 0, 0, 13 + 2 * Math.sin(time * 5));
  pen.globalAlpha = 1;
  const icon = icons[type];
  if (icon) icon(pen);
  else {
    // Any type without an icon is drawn as a gun: 11 long for a pistol, 19 for the rest.
    const long = type === 'pistol' ? 11 : 19;
    box(pen, '#24262a', -long / 2, -3, long, 3.6);
    box(pen, type === 'rifle' || type === 'sawn' ? '#8a5a34' : '#24262a', -long / 2 + 1, -1, 4, 7);
  }
}
