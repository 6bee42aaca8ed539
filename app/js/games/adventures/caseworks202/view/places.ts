// An island that is on no map, and the place where things arrive before they are sent.
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { dith, grad, hash, vgrad } from '../../kit/paint/tools.ts';
import { pool, textCentred, thing, tiles, vignette } from '../../kit/places/scenery.ts';

/** Its foot is where it grows. */
export function palmTree(P: Pen, x: number, y: number, size = 1, lean = 1): void {
  // The coordinates below are written for a tree of size 1 around x and y; the scaled pen shrinks
  // them towards the foot, so the trunk stays planted when size changes.
  const Q = P.scaled(x, y, size);
  // The bend grows with the square of the height, so the trunk leaves the ground upright and leans
  // mostly near the top. At ring 8 up is 0.89, which shifts it by about 12.6 pixels times lean.
  // Rings are 9 high but 8 apart, so neighbours overlap by a row and leave no gap.
  for (let ring = 0; ring < 9; ring++) {
    const up = ring / 9;
    Q.part(Q.rect(x - 3.4 + lean * up * up * 16, y - 8 - ring * 8, 7 - up * 2, 9), C.wood, { b: ring % 2 ? 2 : 3 });
  }
  // The crown hangs from the trunk's end: the last ring starts at y - 72 and the leaves meet just
  // above it. A change to the bend or to the number of rings has to move this point too. A
  // negative lean moves the crown to the left but does not mirror the leaves.
  const [cx, cy] = [x + lean * 15, y - 78];
  for (const [dx, dy] of [
    [-34, 8],
    [-28, -12],
    [-8, -24],
    [14, -22],
    [32, -8],
    [34, 12],
  ] as const)
    Q.part(
      Q.path(
        `M${cx} ${cy} Q${cx + dx * 0.5} ${cy + dy - 10} ${cx + dx} ${cy + dy} Q${cx + dx * 0.5} ${cy + dy * 0.6} ${cx} ${cy + 4} Z`,
      ),
      C.green,
      { b: dy < -10 ? 3 : 2 },
    );
  // Drawn after the leaves, so that they cover the place where the leaves join.
  for (const dx of [-4, 3]) Q.part(Q.ell(cx + dx, cy + 5, 3.4, 3.4), C.oak, { b: 1 });
}

/**
 * Paints down to shore and no further; the caller has to fill the rest, which paintBeach does with
 * sand.
 */
function seaAndSky(buf: Buf, w: number, horizon: number, shore: number): void {
  const P = new Pen(buf);
  vgrad(buf, P.rect(0, 0, w, horizon), C.sky, 0, horizon, 0.45, 1);
  // The number of clouds follows the width: 560 pixels give eight. Their places come from the
  // index alone, so repainting does not move them.
  for (let cloud = 0; cloud < w / 70; cloud++) {
    const [x, y] = [hash(cloud, 3, 1) * w, 16 + hash(cloud, 3, 2) * 34];
    for (const [dx, dy, r] of [
      [0, 0, 16],
      [14, 2, 12],
      [-13, 3, 11],
    ] as const)
      P.part(P.ell(x + dx, y + dy, r, r * 0.45), C.grey, { b: 5, ol: 0, sh: 0, hi: 0 });
  }
  // The wave stripes lie on every third row, and their length grows with the distance from the
  // horizon. The divisor is 5.5 two rows below it and 13.75 at the last row of the beach, so near
  // waves look longer. The limit of 0.86 lights about a sixth of a row.
  vgrad(buf, P.rect(0, horizon, w, shore - horizon), C.teal, horizon, shore, 0.3, 0.85);
  for (let y = horizon + 2; y < shore; y += 3)
    for (let x = 0; x < w; x++) if (Math.sin(x / (5 + (y - horizon) / 4) + y * 1.7) > 0.86) buf.set(x, y, C.teal[4]);
}
/**
 * Fills from top to row 200, the foot of the picture, and gets darker on the way down. It has to
 * come after the sea, because the foam reaches over the water's edge.
 */
function sand(buf: Buf, w: number, top: number): void {
  const P = new Pen(buf);
  grad(buf, P.rect(0, top, w, 200 - top), C.sand, (x, y) => 0.96 - (y - top) / 200 + Math.sin(x / 24 + y / 6) * 0.05);
  for (let y = top; y < 200; y++) for (let x = 0; x < w; x++) if (hash(x, y, 5) < 0.02) buf.set(x, y, C.sand[1]);
  // Three rows of foam thin out downwards, with densities 0.8, 0.55 and 0.3. The sine lifts the
  // edge by up to two rows into the sea. The pattern is asked for by foam row and not by picture
  // row, so it rides along with the wave.
  for (let x = 0; x < w; x++)
    for (let foam = 0; foam < 3; foam++)
      if (dith(x, foam, 0.8 - foam * 0.25)) buf.set(x, top + Math.round(Math.sin(x / 13) * 2) + foam, C.grey[5]);
}
/** It smokes where `view` lets it; here only the rock. */
function mountain(P: Pen, x: number, y: number, s: number): void {
  // x and y are the middle of the base. At scale 1 the rock is 180 wide at the foot, 44 at the top
  // and 78 high.
  P.part(P.poly([x - 90 * s, y, x - 22 * s, y - 78 * s, x + 22 * s, y - 78 * s, x + 90 * s, y]), C.stone, {
    b: 1,
    sh: 2,
  });
  // Shares its upper edge with the rock's flat top, then hangs down in uneven tongues, at most 18
  // times s deep. Change both shapes together or the glow comes off the rim.
  P.part(
    P.poly([
      x - 22 * s,
      y - 78 * s,
      x + 22 * s,
      y - 78 * s,
      x + 12 * s,
      y - 66 * s,
      x + 4 * s,
      y - 72 * s,
      x - 8 * s,
      y - 60 * s,
    ]),
    C.orange,
    { b: 3, sh: 0 },
  );
}

// ── The beach ──

/** A post with boards; all of them are right. */
function signs(buf: Buf, P: Pen): void {
  // The post comes first, so the boards cover it. They are 12 high and 14 apart, which leaves two
  // pixels of post showing between them, and the text moves by the same 14.
  thing(P, P.rect(428, 96, 5, 50), C.wood, { b: 2 });
  for (const [at, text] of ['ВУЛКАН', 'ПЕЩЕРА', 'ФОНТАН'].entries()) {
    thing(
      P,
      P.poly([404, 94 + at * 14, 458, 94 + at * 14, 464, 100 + at * 14, 458, 106 + at * 14, 404, 106 + at * 14]),
      C.oak,
      { b: 3 },
    );
    textCentred(buf, text, 432, 96 + at * 14, C.oak[0]);
  }
}

/**
 * Wider than a 320 pixel view, so whatever moves on the beach has to subtract the camera, as crab
 * does.
 */
export const BEACH_W = 560;
/**
 * Painted from back to front. The buffer must be at least BEACH_W wide and 200 high for the whole
 * scene. Without signs the rest stays the same, which the title screen uses.
 */
export function paintBeach(buf: Buf, hasSigns = true): void {
  seaAndSky(buf, BEACH_W, 92, 128);
  const P = new Pen(buf);
  mountain(P, 470, 118, 1.05);
  // Bushes hide the mountain's foot. Their lower edge would reach row 134, but the sand painted
  // next starts at 128 and cuts them off straight. The remainder of x by three gives the shades 3,
  // 1, 2 in turn.
  for (let x = 380; x < BEACH_W; x += 22) P.part(P.ell(x, 122, 20, 12), C.green, { b: 1 + (x % 3), ol: 0 });
  sand(buf, BEACH_W, 128);
  palmTree(P, 30, 150, 1, 1);
  palmTree(P, 402, 148, 0.9, -1);
  if (hasSigns) signs(buf, P);
  thing(P, P.path('M66 150 Q64 140 74 138 L128 138 Q138 140 136 150 Q100 156 66 150 Z'), C.red, { b: 2 });
  P.part(P.rect(98, 108, 3, 32), C.wood, { b: 2 });
  P.part(P.poly([102, 108, 128, 132, 102, 132]), C.cream, { b: 4 });
  for (const x of [250, 330, 520]) P.part(P.ell(x, 186, 5, 3), C.pink, { b: 3 });
  // Before the triangle, so that its bright lines are not dimmed at the edge of the picture.
  vignette(buf, 0.8, BEACH_W / 2);
  // The air through which one comes and goes has three corners.
  for (const [inset, colour] of [
    [0, C.neonB[3]],
    [5, C.sky[4]],
    [10, C.neonB[4]],
  ] as const) {
    // Each inset pulls the corners inwards: at 0 the foot runs from -6 to 26 in row 178, at 10
    // from 4 to 16 in row 168. The middle stays at 10, which is why the tip's x is fixed. The
    // outermost left corner lies outside the picture.
    const [top, left, right, foot] = [104 + inset * 2, -6 + inset, 26 - inset, 178 - inset];
    P.line(10, top, right, foot, colour!);
    P.line(10, top, left, foot, colour!);
    P.line(left, foot, right, foot, colour!);
  }
}

/** He walks to the side, thinks better of it, and walks to the other. */
export function crab(frame: Buf, t: number, camX: number): void {
  // One way there and back takes 4π seconds, about twelve and a half, between 284 and 316 on the
  // beach.
  const way = Math.sin(t * 0.5);
  // The pen's origin is the crab itself, so everything below is relative to it. Rounding once here
  // keeps the parts from shifting against each other.
  const P = new Pen(frame, Math.round(300 + way * 16 - camX), 188);
  // The cosine is the speed that belongs to the sine above. Near the turning points it falls below
  // 0.25 and the legs rest; otherwise they change eight times a second.
  const step = Math.abs(Math.cos(t * 0.5)) > 0.25 ? Math.floor(t * 8) % 2 : 0;
  for (const side of [-1, 1]) {
    // Leg and step together decide the reach, 8 or 9 pixels, so the middle leg is always out of
    // step with its neighbours.
    for (const leg of [0, 1, 2])
      P.line(side * 4, -3 + leg, side * (8 + ((leg + step) % 2)), 1 + (leg === 1 ? 1 : 0), C.red[1]!);
    P.part(P.ell(side * 9, -7, 2.6, 2.2), C.red, { b: 3 });
    P.line(side * 5, -4, side * 8, -6, C.red[1]!);
  }
  P.part(P.ell(0, -3, 6.4, 4), C.red, { b: 2 });
  for (const side of [-2, 1]) {
    P.dot(side, -9, 2, 3, C.plimbw[4]);
    // The pupils sit one pixel further right while he is right of his middle position.
    P.px(side + (way > 0 ? 1 : 0), -8, C.black);
  }
}

// ── The fountain ──

export function paintFountain(buf: Buf): void {
  const P = new Pen(buf);
  vgrad(buf, P.rect(0, 0, 320, 140), C.green, 0, 140, 0.75, 0.1);
  // A jungle, the far leaves first and darkest.
  for (let leaf = 0; leaf < 150; leaf++) {
    // The index serves as depth. Later leaves are painted over earlier ones and are also wider and
    // lighter: numbers 0 to 59 get shade 0, 60 to 112 shade 1, the rest shade 2.
    const near = leaf / 150;
    const [x, y] = [hash(leaf, 1, 9) * 340 - 10, hash(leaf, 2, 9) * 128 - 6];
    const way = hash(leaf, 4, 9) < 0.5 ? -1 : 1;
    const [dx, dy] = [way * (12 + near * 12), 7 + hash(leaf, 3, 9) * 9];
    P.part(
      P.path(`M${x} ${y} Q${x + dx * 0.5} ${y - 6} ${x + dx} ${y + dy} Q${x + dx * 0.3} ${y + dy} ${x} ${y} Z`),
      leaf % 5 ? C.green : C.teal,
      { b: near < 0.4 ? 0 : near < 0.75 ? 1 : 2, ol: 0, hi: near > 0.75 ? 1 : 0 },
    );
    // A rib along the leaf, from a tenth to eight tenths of its length, for leaves 91 and up. On
    // the far ones it would only be noise.
    if (near > 0.6) P.line(x + dx * 0.1, y + dy * 0.1, x + dx * 0.8, y + dy * 0.8, C.green[near > 0.75 ? 3 : 2]!);
  }
  // Five petals around each centre; 1.257 is a fifth of a full turn in radians.
  for (const [x, y] of [
    [24, 40],
    [112, 22],
    [214, 34],
    [262, 74],
  ] as const)
    for (let petal = 0; petal < 5; petal++)
      P.part(P.ell(x + Math.cos(petal * 1.257) * 3, y + Math.sin(petal * 1.257) * 3, 2.2, 2.2), C.pink, {
        b: 3,
        ol: 0,
      });
  pool(buf, 160, 30, 80, 60, 1);
  grad(buf, P.rect(0, 134, 320, 66), C.olive, (x, y) => 0.75 - (y - 134) / 150 + Math.sin(x / 17 + y / 5) * 0.07);
  // Stone first, then a smaller sheet of water two pixels higher, which leaves a rim. The column
  // comes after the water and so stands in it; the upper bowl repeats the same trick.
  thing(P, P.ell(160, 138, 58, 12), C.stone, { b: 3 });
  P.part(P.ell(160, 136, 50, 8), C.sky, { b: 3 });
  thing(P, P.rect(152, 78, 16, 56), C.stone, { b: 3 });
  thing(P, P.ell(160, 94, 30, 7), C.stone, { b: 4 });
  P.part(P.ell(160, 92, 24, 4), C.sky, { b: 4 });
  P.part(P.path('M150 80 Q148 62 160 58 Q172 62 170 80 Z'), C.stone, { b: 3 });
  for (const way of [-1, 1]) P.dot(160 + way * 4, 68, 2, 2, C.black);
  thing(P, P.rect(30, 96, 56, 24), C.oak, { b: 3 });
  textCentred(buf, 'ОЧЕРЕДЬ', 58, 100, C.oak[0]);
  textCentred(buf, 'С 1862', 58, 109, C.oak[0]);
  thing(P, P.rect(55, 120, 5, 20), C.wood, { b: 2 });
  palmTree(P, 292, 150, 0.9, -1);
  // Before the gap on the left, which has to stay bright although it lies at the edge.
  vignette(buf, 1);
  // Between the leaves, the beach.
  P.part(P.path('M0 62 Q14 74 17 100 Q12 122 18 150 L0 156 Z'), C.sky, { b: 3, ol: C.green[0] });
  P.part(P.path('M0 118 L13 118 Q12 136 18 150 L22 172 L0 186 Z'), C.sand, { b: 3, ol: 0 });
}
/** Water that falls up, every other drop. */
export function fountainWater(frame: Buf, t: number): void {
  for (let drop = 0; drop < 40; drop++) {
    const k = (t * (drop % 2 ? -0.5 : 0.5) + drop / 40 + 10) % 1;
    // Sides change in pairs and direction with each drop: 0 and 1 go left, 2 and 3 right, so both
    // sides get one of each kind.
    const way = drop % 4 < 2 ? -1 : 1;
    // Sideways the way is even, downwards it goes with the square, which bends it into an arc. At
    // k = 0.5 a drop on the right is at 183, 106.
    frame.set(Math.round(160 + way * (12 + k * 22)), Math.round(96 + k * k * 38), C.grey[5]);
  }
}

// ── The cavern ──

/** What happened here, in ochre: the two of them; a hat who takes her away; and the mountain since. */
function story(P: Pen): void {
  // A path is a flat list of x and y. Each step takes two neighbouring points, so six numbers make
  // two joined lines, and fewer than four draw nothing.
  const stroke = (path: readonly number[], ramp = C.brick, r = 1.1): void => {
    for (let at = 0; at + 3 < path.length; at += 2)
      P.part(P.cap(path[at]!, path[at + 1]!, path[at + 2]!, path[at + 3]!, r), ramp, { ...flat(2), ol: 0 });
  };
  // The sign of mouth sets the mood. Rows count downwards, so 6 pulls the middle of the lips down
  // into a smile and -6 pushes it up into a frown.
  const mountainAt = (x: number, mouth: number): void => {
    P.part(P.poly([x - 22, 102, x - 7, 74, x + 7, 74, x + 22, 102]), C.brick, { ...flat(3), ol: C.brick[1] });
    for (const way of [-1, 1]) P.dot(x + way * 5 - 1, 84, 2, 3, C.brick[0]);
    P.curve(`M${x - 6} 93 Q${x} ${93 + mouth} ${x + 6} 93`, C.brick[0]!);
  };
  // Body and tail are joined into one shape before painting, so the outline runs around both and
  // not between them.
  const fishAt = (x: number, y: number): void => {
    P.part(P.ell(x, y, 7, 3.6).or(P.poly([x - 5, y, x - 12, y - 5, x - 12, y + 5])), C.neonA, {
      ...flat(1),
      ol: C.brick[0],
    });
    P.dot(x + 3, y - 1, 1, 1, C.black);
  };
  mountainAt(112, 6);
  fishAt(113, 64);
  // He holds her over his head, and the sea is under him.
  stroke([160, 74, 160, 88, 155, 96]);
  stroke([160, 88, 165, 96]);
  stroke([153, 70, 160, 78, 167, 70]);
  P.part(P.ell(160, 72, 3, 3), C.brick, flat(2));
  P.part(P.rect(154, 68, 12, 2).or(P.rect(157, 63, 6, 5)), C.brick, flat(0));
  fishAt(161, 57);
  stroke([146, 97, 174, 97, 170, 102, 150, 102, 146, 97]);
  for (const x of [144, 156, 168]) P.curve(`M${x} 106 Q${x + 3} 103 ${x + 6} 106`, C.sky[1]);
  mountainAt(212, -6);
  // Flames out of the crater, spreading as they rise: the left one goes from 207 to 202, the
  // middle one straight up.
  for (const [dx, h] of [
    [-5, 12],
    [0, 20],
    [5, 13],
  ] as const)
    stroke([212 + dx, 73, 212 + dx * 2, 73 - h], C.red, 1.4);
  // Tears, just below the eyes that mountainAt put at row 84.
  for (const x of [206, 218]) P.part(P.ell(x, 89, 1.2, 2), C.sky, flat(3));
}

export function paintCavern(buf: Buf): void {
  // The shifts in the wall's noise give blocks of 8 by 4 pixels, which look like rough stone where
  // single pixels would look like dust.
  const P = new Pen(buf);
  grad(
    buf,
    P.rect(0, 0, 320, 200),
    C.steel,
    (x, y) => 0.42 - Math.hypot((x - 160) / 420, (y - 90) / 240) + (hash(x >> 3, y >> 2, 4) - 0.5) * 0.1,
  );
  for (let spike = 0; spike < 13; spike++) {
    const [x, h] = [spike * 26 + 4, 18 + hash(spike, 1, 6) * 34];
    P.part(P.poly([x - 12, 0, x + 12, 0, x, h]), C.steel, { b: 1 });
  }
  grad(buf, P.rect(0, 132, 320, 68), C.steel, (x, y) => 0.34 + (y - 132) / 240 + Math.sin(x / 20 + y / 6) * 0.06);
  // The slab has to come before the story, whose coordinates are fixed to lie on it. Move one and
  // the other must follow.
  thing(P, P.poly([84, 52, 236, 46, 244, 108, 80, 112]), C.steel, { b: 3 });
  story(P);
  for (const x of [58, 262]) {
    thing(P, P.rect(x - 2, 92, 5, 28), C.wood, { b: 1 });
    P.part(P.path(`M${x - 5} 92 Q${x} 72 ${x + 6} 92 Z`), C.orange, { b: 3 });
    // After the slab and the drawings, so the torch's pool reaches over their edges as well.
    pool(buf, x, 86, 46, 40, 1);
  }
  // The kitchen of a rat who feeds whoever is washed up.
  thing(P, P.ell(286, 140, 20, 10), C.char, { b: 1 });
  P.part(P.ell(286, 134, 18, 5), C.orange, { b: 2 });
  vignette(buf, 1.5);
  // Its mouth, and the sun that looks in.
  P.part(P.poly([0, 62, 9, 70, 12, 88, 18, 104, 14, 128, 19, 150, 0, 160]), C.sky, { b: 3, ol: C.steel[0] });
  // Like the opening above it, this comes after the vignette and keeps its daylight.
  P.part(P.poly([0, 122, 14, 122, 14, 128, 19, 150, 40, 168, 0, 186]), C.sand, { b: 3, ol: 0 });
}

// ── The volcano ──

export function paintVolcano(buf: Buf): void {
  const P = new Pen(buf);
  vgrad(buf, P.rect(0, 0, 320, 120), C.maroon, 0, 120, 0.1, 0.75);
  // Peaks are 42 wide but 30 apart, so they overlap into one ridge.
  for (let x = -20; x < 340; x += 30)
    P.part(P.poly([x, 112, x + 18, 66 + hash(x, 1, 7) * 24, x + 42, 112]), C.char, { b: 1 });
  P.part(P.ell(160, 116, 130, 22), C.orange, { b: 2 });
  P.part(P.ell(160, 114, 108, 15), C.yellow, { b: 3, ol: 0 });
  // The ground starts at 130 and cuts off the lower edge of the orange lake, which would otherwise
  // end at 138.
  grad(buf, P.rect(0, 130, 320, 70), C.char, (x, y) => 0.5 - (y - 130) / 220 + (hash(x >> 2, y >> 1, 3) - 0.5) * 0.16);
  // A broken orange line where the ground meets the glow, so the edge does not look cut.
  for (let x = 0; x < 320; x++) if (dith(x, 0, 0.6)) buf.set(x, 130, C.orange[3]);
  // The stand that has been empty for a hundred years.
  thing(P, P.poly([152, 136, 168, 136, 176, 152, 144, 152]), C.stone, { b: 3 });
  P.part(P.ell(160, 136, 9, 2.6), C.stone, { b: 1 });
  thing(P, P.rect(34, 86, 62, 50), C.red, { b: 1 });
  P.part(P.poly([28, 88, 102, 88, 94, 74, 36, 74]), C.cream, { b: 3 });
  // Four red stripes, each 8 wide with 8 of cream between them.
  for (let x = 36; x < 96; x += 16) P.part(P.rect(x, 75, 8, 12), C.red, { b: 2, ol: 0 });
  P.part(P.rect(44, 94, 42, 24), C.night, { b: 0 });
  textCentred(buf, 'КАССА', 65, 122, C.yellow[4], C.red[0]);
  vignette(buf, 1.2);
  thing(P, P.rect(297, 118, 4, 30), C.wood, { b: 2 });
  thing(P, P.poly([280, 102, 312, 102, 319, 110, 312, 118, 280, 118]), C.oak, { b: 3 });
  textCentred(buf, 'ПЛЯЖ', 297, 106, C.oak[0]);
}
/**
 * Drawn over the painted volcano in each frame. When calm it adds nothing, and the still lake
 * remains.
 */
export function lava(frame: Buf, t: number, isCalm: boolean): void {
  if (isCalm) return;
  for (let spark = 0; spark < 34; spark++) {
    // Five speeds, from 0.3 to 0.58 of the way per second, and a start spread by index, so the
    // sparks do not rise in rows.
    const k = (t * (0.3 + (spark % 5) * 0.07) + spark / 34) % 1;
    frame.set(
      Math.round(70 + hash(spark, 1, 2) * 180 + Math.sin(t + spark) * 5),
      Math.round(116 - k * 100),
      k < 0.5 ? C.yellow[4] : C.orange[3],
    );
  }
  for (let bubble = 0; bubble < 5; bubble++) {
    // A bubble lives two seconds, grows from 2 by 1 to 8 by 4, then starts again small. The fifths
    // keep the five out of step.
    const k = (t * 0.5 + bubble / 5) % 1;
    new Pen(frame).part(new Pen(frame).ell(118 + bubble * 34, 116 - k * 3, 2 + k * 6, 1 + k * 3), C.orange, { b: 3 });
  }
}

// ── The triangle ──

export function paintTriangle(buf: Buf): void {
  const P = new Pen(buf);
  vgrad(buf, P.rect(0, 0, 320, 200), C.neonB, 0, 200, 0.05, 0.55);
  // The tip goes up by 1.2 p and the base down by 0.8 p, so each triangle is as high as it is
  // wide. The first has p = 20 and spans rows 76 to 116; the last ones run past the picture.
  for (let ring = 0; ring < 9; ring++) {
    const p = 20 + ring * 26;
    for (const [x0, y0, x1, y1] of [
      [160, 100 - p * 1.2, 160 - p, 100 + p * 0.8],
      [160, 100 - p * 1.2, 160 + p, 100 + p * 0.8],
      [160 - p, 100 + p * 0.8, 160 + p, 100 + p * 0.8],
    ] as const)
      P.line(x0, y0, x1, y1, C.sky[ring % 2 ? 4 : 2]!);
  }
  thing(
    P,
    P.path('M16 150 Q80 138 160 140 Q240 138 304 150 Q316 168 300 190 Q160 204 20 190 Q4 168 16 150 Z'),
    C.sand,
    { b: 3 },
  );
  // A letter box. Beside it letters that somebody will throw in.
  thing(P, P.rect(144, 96, 32, 46), C.blue, { b: 2 });
  P.part(P.path('M144 98 Q160 84 176 98 Z'), C.blue, { b: 3 });
  P.dot(149, 104, 22, 3, C.black);
  textCentred(buf, 'ВЧЕРА', 160, 116, C.grey[5], C.blue[0]);
  for (const [x, text, ramp] of [
    [46, 'ГОРОД', C.brick],
    [274, 'ОСТРОВ', C.green],
  ] as const) {
    // The lighter inner triangle leaves the darker one as a frame, and the name stands above the
    // tip.
    thing(P, P.poly([x, 74, x + 30, 140, x - 30, 140]), ramp, { b: 1 });
    P.part(P.poly([x, 88, x + 20, 134, x - 20, 134]), ramp, { b: 3 });
    textCentred(buf, text, x, 64, C.grey[5], C.night[0]);
  }
}
/** They fall up, and have just begun. */
export function flotsam(frame: Buf, t: number): void {
  const P = new Pen(frame);
  for (let at = 0; at < 7; at++) {
    // Odd pieces drift right at 9 pixels a second, even ones left at 7.
    const x = (at * 53 + t * (at % 2 ? 9 : -7) + 3200) % 340;
    const y = (at * 31 - t * 6 + 3200) % 120;
    const sway = Math.sin(t + at) * 3;
    // The remainder by three picks the kind: letters with a red stamp, boards, balls. The boards
    // do not sway.
    if (at % 3 === 0) {
      P.part(P.rect(x - 5, y + sway, 12, 8), C.cream, { b: 4 });
      P.dot(x + 3, y + 1 + sway, 3, 3, C.red[2]);
    } else if (at % 3 === 1) P.part(P.poly([x - 8, y, x + 8, y, x + 5, y + 5, x - 5, y + 5]), C.oak, { b: 2 });
    else P.part(P.ell(x, y + sway, 4, 4), [C.red, C.yellow, C.pink][at % 3]!, { b: 3 });
  }
}

/** Rain on its way home. It leaves the puddles as rings that close. */
export function risingRain(frame: Buf, t: number, camX: number): void {
  for (let drop = 0; drop < 56; drop++) {
    // Places belong to the world, so the camera is subtracted and the result folded into the view.
    // The second remainder is for negative values: 100 - 240 is -140, which becomes 180.
    const x = Math.floor((((hash(drop, 8, 1) * 640 - camX) % 320) + 320) % 320);
    // The way is 220 long for a picture of 200, so a drop leaves fully at the top before it starts
    // again below.
    const y = Math.floor(200 - ((hash(drop, 8, 2) * 220 + t * (70 + (drop % 4) * 22)) % 220));
    for (let tail = 0; tail < 4; tail++) frame.set(x, y + tail, C.sky[tail ? 3 : 4]!);
  }
  for (let ring = 0; ring < 9; ring++) {
    const k = 1 - ((t * 0.9 + ring / 9) % 1);
    // Goes up by one at the moment k jumps back to 1, so a ring keeps its place while it closes
    // and the next one opens elsewhere.
    const round = Math.floor(t * 0.9 + ring / 9);
    const x = (((hash(ring, round, 3) * 640 - camX) % 320) + 320) % 320;
    const y = 160 + hash(ring, round, 4) * 36;
    // Four points stand for the ring: 6 pixels to the sides but only 2 up and down, as a circle
    // lying flat would look.
    for (const way of [-1, 1]) frame.set(Math.round(x + way * k * 6), Math.round(y), C.sky[4]);
    frame.set(Math.round(x), Math.round(y - k * 2), C.sky[3]);
    frame.set(Math.round(x), Math.round(y + k * 2), C.sky[3]);
  }
}

// ── A studio at home ──

export function paintStudio(buf: Buf, { fish }: { fish: boolean }): void {
  const P = new Pen(buf);
  for (let stripe = 0; stripe < 16; stripe++)
    P.part(P.rect(stripe * 20, 0, 20, 130), stripe % 2 ? C.teal : C.sky, { b: 1, ol: 0, sh: 0, hi: 0 });
  tiles(buf, 130, C.teal[0], C.teal[1]);
  textCentred(buf, 'ГРОМБЛ И РЫБА', 160, 14, C.yellow[4], C.teal[0]);
  thing(P, P.rect(10, 56, 36, 76), C.red, { b: 1 });
  thing(P, P.rect(112, 104, 96, 30), C.oak, { b: 2 });
  P.part(P.rect(106, 100, 108, 6), C.oak, { b: 3 });
  // Without the fish only a dark mark stays on the desk. The fish itself is not painted here.
  if (!fish) P.part(P.ell(184, 99, 8, 2), C.oak, { b: 1 });
  thing(P, P.rect(240, 70, 26, 16), C.grey, { b: 1 });
  P.part(P.ell(240, 78, 5, 5), C.night, { b: 1 });
  for (const way of [-1, 0, 1]) P.line(253, 86, 253 + way * 12, 132, C.grey[1]);
  thing(P, P.rect(60, 44, 40, 50), C.gold, { b: 2 });
  P.part(P.rect(64, 48, 32, 42), C.cream, { b: 2 });
  P.part(P.ell(80, 64, 6, 7), C.skin, { b: 2 });
  // Brim and crown become one shape, so no outline runs between them.
  P.part(P.rect(72, 54, 16, 3).or(P.rect(75, 49, 10, 6)), C.night, { b: 0 });
  P.part(P.ell(80, 74, 5, 5), C.grey, { b: 4 });
  vignette(buf, 1.1);
}
