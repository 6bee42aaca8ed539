/*
 * Paints two texture atlases on 2D canvases: foliage, barks and cut wood for near trees, and side
 * views of whole trees and bushes for far ones. The far pictures are put together from the near
 * ones, so the canvas from `paintLeaves` has to exist before `paintFar` gets it as its source.
 * Variation comes from fixed seeds and coordinate hashes, so the order and number of random draws
 * decide how a picture looks. Both atlases end in `finishAtlas`, which works out pixels that are
 * fully solid or fully clear and hangs them on the canvas.
 */
import { pack } from '#kits/games/atlas.ts';
import { hash2, type Rng, rng, TAU } from '../core/math.ts';
import { bushSkeleton, type Skeleton, treeSkeleton } from '../scene/skeleton.ts';
import { BARKS, type BarkName, BUSH, LEAVES, type LeafName, TREE } from '../scene/species.ts';
import { canvas, eachPixel, type Pen, penOf } from './tex.ts';

/** Leaves, barks and cut wood for near trees. */
export const leafAtlas = pack(
  [
    ...LEAVES.map((name) => [name, 144, 144] as const),
    ...BARKS.map((name) => [name, 64, 200] as const),
    ['logend', 64, 64] as const,
    ['stone', 128, 128] as const,
    ['solid', 16, 16] as const,
  ],
  { name: 'leaf', width: 1024, height: 512, gap: 4 },
);
const SZ = 1024;
const PAD = 1.06;
/** Whole trees, seen from the side, for those far away. */
export const farAtlas = pack(
  [
    ...Object.entries(TREE).flatMap(([kind, { h, w }]) => [0, 1].map((v) => [`${kind}${v}`, ...sizeOf(w, h)] as const)),
    ...Object.entries(BUSH).map(([kind, { ch, cw }]) => [`b_${kind}`, ...sizeOf(cw, ch, 96)] as const),
  ] as readonly (readonly [string, number, number])[],
  { name: 'tree', width: 2 * SZ, height: SZ, gap: 4 },
);
/**
 * Scales a box of 1.25 times the width by the height so that its longer side becomes `most`
 * pixels. A tree 20 high and 12 wide gives 15 by 20, so k is 12 and the picture is 180 by 240.
 */
function sizeOf(w: number, h: number, most = 240): readonly [number, number] {
  const k = most / Math.max(w * 1.25, h);
  return [Math.ceil(w * 1.25 * k), Math.ceil(h * k)];
}

function leaf(
  pen: Pen,
  x: number,
  y: number,
  rx: number,
  ry: number,
  angle: number,
  colour: readonly number[],
  light: number,
): void {
  pen.fillStyle = `rgb(${colour.map((value) => Math.min(255, value * light)).join()})`;
  pen.beginPath();
  // The end angle of 7 is more than a full turn of about 6.28, so the ellipse closes.
  pen.ellipse(x, y, rx, ry, angle, 0, 7);
  pen.fill();
}

/** A cluster that is thick in the middle and lets the sky through at its edge. */
function cluster(
  pen: Pen,
  w: number,
  h: number,
  random: Rng,
  {
    colour,
    count,
    rx,
    ry,
    twigs = true,
  }: { colour: readonly number[]; count: number; rx: number; ry: number; twigs?: boolean },
): void {
  pen.strokeStyle = '#5a4a34';
  pen.lineWidth = 2;
  if (twigs)
    for (let k = 0; k < 9; k++) {
      const angle = random() * TAU;
      pen.beginPath();
      pen.moveTo(w / 2, h / 2);
      pen.quadraticCurveTo(
        w / 2 + Math.cos(angle) * 24,
        h / 2 + Math.sin(angle) * 20,
        w / 2 + Math.cos(angle + 0.3) * w * 0.4,
        h / 2 + Math.sin(angle + 0.3) * h * 0.4,
      );
      pen.stroke();
    }
  for (let k = 0; k < count; k++) {
    // The square root spreads the leaves evenly by area; a plain random radius would crowd them at
    // the centre.
    const away = Math.sqrt(random()) * 0.46;
    const angle = random() * TAU;
    const lobe = 0.86 + 0.14 * Math.sin(angle * 5);
    const [x, y] = [w / 2 + Math.cos(angle) * away * w * lobe, h / 2 + Math.sin(angle) * away * h * lobe];
    // Later leaves lie on top and are lighter, and height adds light from above: the first leaf at
    // y / h of 0.9 gets 0.36, the last one at 0.1 about 1.14, before noise of up to 0.12 either
    // way.
    const light = 0.5 + 0.5 * (k / count) + (random() - 0.5) * 0.24 - (y / h - 0.5) * 0.35;
    leaf(pen, x, y, rx * (0.7 + random() * 0.6), ry * (0.7 + random() * 0.6), random() * TAU, colour, light);
  }
}

function curtain(pen: Pen, w: number, h: number, random: Rng): void {
  for (let k = 0; k < 46; k++) {
    const x = 3 + random() * (w - 6);
    const length = h * (0.55 + random() * 0.43);
    const sway = (random() - 0.5) * 8;
    pen.strokeStyle = '#6a6040';
    pen.lineWidth = 0.8;
    pen.beginPath();
    pen.moveTo(x, 2);
    pen.quadraticCurveTo(x + sway, 2 + length / 2, x + 0.6 * sway, 2 + length);
    pen.stroke();
    for (let at = 0; at < length / 2.5; at++) {
      const t = at / (length / 2.5);
      const jitter = (random() - 0.5) * 2;
      const light = 0.75 + random() * 0.45 - 0.15 * t;
      // The leaves follow a simpler curve with the same ends as the stalk. Halfway down it gives
      // 0.45 of the sway against the stalk's 0.65, less than a pixel apart because sway stays
      // within 4.
      leaf(
        pen,
        x + 0.6 * sway * (2 * t - t * t) + jitter,
        2 + length * t,
        1.5,
        4,
        (random() - 0.5) * 0.8,
        [122, 146, 84],
        light,
      );
    }
  }
}

function needles(pen: Pen, w: number, h: number, random: Rng, colour: readonly number[]): void {
  for (let tuft = 0; tuft < 34; tuft++) {
    const away = Math.sqrt(random()) * 0.38;
    const angle = random() * TAU;
    const [x, y] = [w / 2 + Math.cos(angle) * away * w, h / 2 + Math.sin(angle) * away * h * 0.86];
    const light = 0.55 + (tuft / 34) * 0.5 - (y / h - 0.5) * 0.4;
    pen.strokeStyle = `rgb(${colour.map((value) => value * light).join()})`;
    pen.lineWidth = 1.7;
    for (let k = 0; k < 26; k++) {
      const way = random() * TAU;
      const length = 9 + random() * 13;
      pen.beginPath();
      pen.moveTo(x, y);
      pen.lineTo(x + Math.cos(way) * length, y + Math.sin(way) * length * 0.8 - 3);
      pen.stroke();
    }
  }
}

/** A spruce's branches fan out from the trunk and hang at their tips, with sky between them. */
function spruceBranch(pen: Pen, w: number, h: number, random: Rng): void {
  const twigs = 17;
  // Positions from -1 to 1 in steps of 0.125, shuffled so that overlapping twigs do not stack from
  // left to right.
  const order = Array.from({ length: twigs }, (_, k) => (k / (twigs - 1)) * 2 - 1).sort(() => random() - 0.5);
  for (const u of order) {
    const [x0, y0] = [w / 2 + u * w * 0.06, h * (0.1 + 0.06 * random())];
    const [x1, y1] = [w / 2 + u * w * 0.46, h * (0.93 - 0.3 * Math.abs(u) - 0.12 * random())];
    const own = 0.7 + random() * 0.34;
    for (let s = 0.04; s < 1; s += 0.035) {
      const x = x0 + (x1 - x0) * s;
      // Height lags behind the sideways run: at s = 0.5 the twig has dropped just 0.39 of the way,
      // so it droops towards its tip.
      const y = y0 + (y1 - y0) * (s * 0.55 + s * s * 0.45);
      const light = own * (0.55 + 0.6 * s);
      pen.strokeStyle = `rgb(${[66, 98, 62].map((value) => value * light).join()})`;
      pen.lineWidth = 2;
      const long = w * 0.062 * (1.15 - 0.6 * s);
      for (const side of [-1, 1]) {
        pen.beginPath();
        pen.moveTo(x, y);
        pen.lineTo(x + side * long * (0.8 + random() * 0.4), y + long * (0.7 + random() * 0.6));
        pen.stroke();
      }
    }
  }
}

function blossoms(
  pen: Pen,
  w: number,
  h: number,
  random: Rng,
  colours: readonly string[],
  size: number,
  count: number,
): void {
  for (let k = 0; k < count; k++) {
    const away = Math.sqrt(random()) * 0.4;
    const angle = random() * TAU;
    pen.fillStyle = random.pick(colours);
    pen.beginPath();
    pen.ellipse(
      w / 2 + Math.cos(angle) * away * w,
      h / 2 + Math.sin(angle) * away * h,
      size,
      size * (1 + random()),
      random() * 0.6,
      0,
      7,
    );
    pen.fill();
  }
}

type Paint = (pen: Pen, w: number, h: number, random: Rng) => void;
const green =
  (colour: readonly number[], count: number, rx: number, ry: number): Paint =>
  (pen, w, h, random) =>
    cluster(pen, w, h, random, { colour, count, rx, ry });
const leaves: Readonly<Record<LeafName, Paint>> = {
  broad: green([122, 150, 70], 330, 6.4, 4.4),
  maple: green([128, 158, 64], 240, 8, 6.4),
  fine: green([144, 170, 88], 460, 4, 2.6),
  hazel: green([120, 150, 66], 260, 7, 5.6),
  needle: (pen, w, h, random) => needles(pen, w, h, random, [92, 122, 72]),
  spruce: spruceBranch,
  curtain,
  apple: (pen, w, h, random) => {
    // Leaves and blossoms draw from the same generator one after the other, so changing the leaf
    // count also moves the blossoms.
    green([132, 158, 82], 300, 5.4, 4)(pen, w, h, random);
    blossoms(pen, w, h, random, ['#c8483a', '#d8a040'], 2.6, 16);
  },
  lilac: (pen, w, h, random) => {
    green([108, 142, 74], 260, 6, 4.6)(pen, w, h, random);
    blossoms(pen, w, h, random, ['#b49ad0', '#a488c4', '#c8b4dc', '#e4dcec'], 5, 46);
  },
  jasmine: (pen, w, h, random) => {
    green([104, 140, 62], 250, 7, 4.8)(pen, w, h, random);
    blossoms(pen, w, h, random, ['#f4f2e4', '#ecead8'], 2.8, 54);
  },
  rose: (pen, w, h, random) => {
    green([84, 122, 58], 270, 5, 4)(pen, w, h, random);
    blossoms(pen, w, h, random, ['#d8486a', '#e87a94', '#f0c4cc'], 4.4, 26);
  },
};
const barks: Readonly<Record<BarkName, readonly [number, number, number]>> = {
  barkOak: [112, 96, 78],
  barkBirch: [222, 218, 208],
  barkGrey: [130, 122, 110],
  barkPine: [156, 102, 68],
};

function bark(pen: Pen, w: number, h: number, name: BarkName): void {
  const colour = barks[name];
  eachPixel(pen, w, h, (data, at, x, y) => {
    // Wavy upright grooves plus noise. Shifting y by 2 holds the noise for four rows, which draws
    // it out into short vertical streaks.
    const groove = Math.sin(x * 0.7 + Math.sin(y * 0.09 + x) * 1.4) * 0.16 + (hash2(x, y >> 2, 5) - 0.5) * 0.24;
    for (let k = 0; k < 3; k++) data[at + k] = colour[k]! * (name === 'barkBirch' ? 1 + groove * 0.3 : 1 + groove);
    data[at + 3] = 255;
  });
  // Birch gets its dark marks only now, since the pixel pass above overwrites all four channels.
  if (name !== 'barkBirch') return;
  for (let k = 0; k < 26; k++) {
    pen.fillStyle = 'rgba(40,36,32,0.8)';
    pen.fillRect(hash2(k, 1, 7) * w, hash2(k, 2, 7) * h, 8 + hash2(k, 3, 7) * 20, 1 + hash2(k, 4, 7) * 3);
  }
}

export const paintLeaves = (): HTMLCanvasElement =>
  finishAtlas(
    leafAtlas.paint((id, pen, w, h) => {
      // The seed follows the place in LEAVES, so reordering that list changes the pictures.
      if (id in leaves) leaves[id as LeafName](pen, w, h, rng(500 + LEAVES.indexOf(id as LeafName)));
      else if (id in barks) bark(pen, w, h, id as BarkName);
      else if (id === 'logend') {
        // Discs shrink from 32 to 4, each covering the middle of the last. Radii that divide by 8
        // are darker (32, 24, 16, 8), which gives rings 4 pixels wide.
        for (let r = 32; r > 0; r -= 4) leaf(pen, 32, 32, r, r, 0, [214, 184, 138], r % 8 ? 1 : 0.86);
      } else if (id === 'stone') {
        eachPixel(pen, w, h, (data, at, x, y) => {
          const light = 150 + (hash2(x >> 3, y >> 3, 3) - 0.5) * 30 + (hash2(x, y, 4) - 0.5) * 34;
          data.fill(light, at, at + 3);
          data[at + 3] = 255;
        });
      } else {
        pen.fillStyle = '#fff';
        pen.fillRect(0, 0, w, h);
      }
    }),
    Object.values(leafAtlas.regions),
  );

/** Clear pixels take the foliage's colour, or edges would fade to black. */
function finishAtlas(
  picture: HTMLCanvasElement,
  regions: readonly (readonly [number, number, number, number])[],
): HTMLCanvasElement {
  const pen = penOf(picture);
  const image = pen.getImageData(0, 0, picture.width, picture.height);
  const { data } = image;
  for (const [left, top, w, h] of regions) {
    const sum = [0, 0, 0, 0];
    const each = (use: (at: number) => void) => {
      for (let y = top; y < top + h; y++) for (let x = left; x < left + w; x++) use((y * picture.width + x) * 4);
    };
    each((at) => {
      if (data[at + 3]! < 110) return;
      for (let k = 0; k < 3; k++) sum[k]! += data[at + k]!;
      sum[3]!++;
    });
    // The mean must be complete before the second pass overwrites colours. A region with no pixel
    // solid enough falls back to a plain green.
    const mean = sum[3] ? sum.slice(0, 3).map((value) => value / sum[3]!) : [80, 110, 60];
    each((at) => {
      // The cut is hard: alpha 110 becomes 255, alpha 109 becomes 0 and takes the mean colour.
      if (data[at + 3]! >= 110) data[at + 3] = 255;
      else {
        for (let k = 0; k < 3; k++) data[at + k] = mean[k]!;
        data[at + 3] = 0;
      }
    });
  }
  // A canvas forgets the colour of what is clear: the bytes themselves go to the card.
  (picture as HTMLCanvasElement & { bytes?: ImageData }).bytes = image;
  // The hardened pixels are not put back on the canvas, so drawing from it, as `impostor` does
  // with its source, still sees the soft painted edges.
  return picture;
}

function impostor(
  pen: Pen,
  w: number,
  h: number,
  { trunk, limbs, cards, leaf: name, height }: Skeleton,
  barkName: BarkName,
  source: HTMLCanvasElement,
): void {
  // With h at 240 and a height of 10, one unit is about 22.6 pixels and the top lies 13.6 pixels
  // below the edge.
  const k = h / (height * PAD);
  const at = (x: number, y: number): [number, number] => [w / 2 + x * k, h - y * k];
  pen.lineCap = 'round';
  for (const line of [trunk, ...limbs]) {
    for (let joint = 1; joint < line.length; joint++) {
      const [a, b] = [line[joint - 1]!, line[joint]!];
      // Each piece is drawn twice: dark at full width, then a light strip half as wide, shifted
      // left by a quarter of the radius, so the limb looks round.
      for (const [shift, light] of [
        [0, 0.62],
        [-0.25, 0.95],
      ] as const) {
        pen.strokeStyle = `rgb(${barks[barkName].map((value) => value * light).join()})`;
        pen.lineWidth = Math.max(1, (a[3] + b[3]) * k * (shift ? 0.5 : 1));
        pen.beginPath();
        pen.moveTo(...at(a[0] + shift * a[3], a[1]));
        pen.lineTo(...at(b[0] + shift * b[3], b[1]));
        pen.stroke();
      }
    }
  }
  const [sx, sy, sw, sh] = leafAtlas.regions[name];
  // Each card is shaded on its own scratch canvas, because darkening on the main one would also
  // hit the cards already there.
  const scratch = canvas(128, 128);
  const own = penOf(scratch);
  // Far to near: cards with larger z are painted last and cover the others.
  for (const { x, y, z, size, angle, ao } of cards.toSorted((one, other) => one.z - other.z)) {
    // The last card may have left `source-atop`, which draws nothing on a cleared canvas.
    own.globalCompositeOperation = 'source-over';
    own.clearRect(0, 0, 128, 128);
    own.drawImage(source, sx, sy, sw, sh, 0, 0, 128, 128);
    // Cards behind the trunk get less light. With ao 0.8, z below 0 gives 0.8 * 0.64 = 0.512 and
    // black at 0.39; z above 0 gives black at 0.16.
    const darkness = 1 - Math.min(1, ao * (0.82 + 0.18 * Math.sign(z)));
    if (darkness > 0) {
      own.globalCompositeOperation = 'source-atop';
      own.fillStyle = `rgba(0,0,0,${darkness * 0.8})`;
      own.fillRect(0, 0, 128, 128);
    }
    pen.save();
    pen.translate(...at(x, y));
    // These two pictures hang down, so turning them would point them the wrong way.
    if (name !== 'curtain' && name !== 'spruce') pen.rotate(angle);
    pen.drawImage(scratch, (-size * k) / 2, (-size * k) / 2, size * k, size * k);
    pen.restore();
  }
}

export function paintFar(source: HTMLCanvasElement): HTMLCanvasElement {
  const picture = farAtlas.paint((id, pen, w, h) => {
    // The prefix tells bushes from trees, so no tree kind may begin with `b_`.
    if (id.startsWith('b_')) {
      const kind = id.slice(2);
      const { ch, cw } = BUSH[kind]!;
      impostor(pen, w, h, bushSkeleton(kind, ch, cw, 4242), kind === 'sapling' ? 'barkBirch' : 'barkGrey', source);
    } else {
      // The last character is the variant, 0 or 1; the rest is the key in TREE. Each variant has
      // its own fixed seed.
      const sp = TREE[id.slice(0, -1)]!;
      impostor(pen, w, h, treeSkeleton(sp, sp.h, sp.w, id.endsWith('0') ? 104729 : 7919), sp.bark, source);
    }
  });
  return finishAtlas(picture, Object.values(farAtlas.regions));
}
