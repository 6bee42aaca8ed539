/*
 * Turns a pose into a painted figure for each member of the cast and gathers the results in one
 * table, costumes. Most figures are built on a costume or sprite from the kit: the pose is first
 * translated into acts which that base is given, the base is drawn, and the extras go on top. The
 * coloured partners instead pass through a private buffer where the fur is dyed before it is
 * copied back. Figures stand at y 0 and grow towards negative y, and side mirrors what must face
 * west. No state is kept between calls; whatever moves is worked out from pose.anim or pose.walk.
 */
import { dorrin } from '../../kit/cast/dorrin.ts';
import { drovikCostume } from '../../kit/cast/drovik.ts';
import { family } from '../../kit/cast/family.ts';
import { flat } from '../../kit/cast/figure.ts';
import { gaveltonHead, nibbetHead, quennaHead } from '../../kit/cast/heads.ts';
import { people } from '../../kit/cast/people.ts';
import { plimbCostume } from '../../kit/cast/plimb.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash } from '../../kit/paint/tools.ts';
import type { Costume, Pose } from '../../kit/records.ts';
import { calmEyes, halo, RAINBOW, talismanOn } from './props.ts';

const { roach } = family;

// ── The partner, and what he is made of ──

const dots: Readonly<Record<string, Ramp>> = { r: C.red, g: C.slime, b: C.sky };

/** An empty husk that feels good; a dot for each part that is still out. */
const plimbgreenmere6: Costume = {
  h: 62,
  moves: { '*': [16, 6] },
  // In this costume v carries the letters of the dots, so it is blanked before the sprite is
  // drawn. Acts other than reach and use fall back to the plain stance.
  draw(pen, pose, art) {
    const { act = '', dir, walk = -1, anim = 0, v = '' } = pose;
    art.blitSprite(pen, 'plimb', {
      ...pose,
      blink: true,
      act: act === 'reach' || act === 'use' ? 'reach' : '',
      v: '',
      frame: undefined,
      anim: undefined,
    });
    // A negative walk means standing, so there is no bounce. While walking the lift swings between
    // 0 and 4, and a walk of 0.25 gives the full 4. The lamps and the dots below both use it,
    // which keeps them together.
    const up = walk < 0 ? 0 : Math.abs(Math.sin(walk * 2 * Math.PI)) * 4;
    // The two middle dots sit one pixel higher than the outer two, which makes a small arc.
    if (dir !== 'n') for (const x of [-4, -2, 0, 2]) pen.dot(x, -48 - up - (Math.abs(x + 1) < 2 ? 1 : 0), 2, 1, C.lamp);
    // Letters without a ramp are dropped before the spacing is worked out, so an unknown letter
    // leaves no gap in the ring. A repeated letter gets a dot for each time it occurs.
    const letters = [...v].filter((letter) => dots[letter]);
    for (const [at, letter] of letters.entries()) {
      // One turn takes eight frames, and the dots share the circle evenly: with "rgb" they stand
      // 120 degrees apart. The path is 11 wide but 3 high, so the ring looks tilted.
      const angle = (anim * 2 * Math.PI) / 8 + (at * 2 * Math.PI) / letters.length;
      pen.part(pen.ell(Math.cos(angle) * 11, -57 - up + Math.sin(angle) * 3, 1.6, 1.6), dots[letter]!, { b: 3, sh: 0 });
    }
  },
};

/** Fur in one colour, instead of all of them at once. */
function dyed(pen: Pen, pose: Pose, ramp: Ramp, more?: (own: Pen) => void): void {
  // The figure is painted into an empty buffer with the same size, origin and scale. Dyed directly
  // on the given pen, anything there that already used a C.plimbw colour would change as well.
  const own = new Pen(new Buf(pen.b.w, pen.b.h), pen.ox, pen.oy, pen.sx, pen.sy);
  // No art is handed over, so this relies on plimbCostume.draw working without its third argument.
  plimbCostume.draw(own, pose, undefined as never);
  const { px } = own.b;
  for (let at = 0; at < px.length; at++) {
    // A pixel is dyed when its colour is found in C.plimbw; outlines and other colours give -1 and
    // stay. Steps 0, 1 and 2 keep their place in the new ramp, while 3 and 4 become 2 and 3, so
    // the brightest fur turns out one step darker than the ramp would allow.
    const step = C.plimbw.indexOf(px[at]!);
    if (step >= 0) px[at] = ramp[Math.max(0, step - (step > 2 ? 1 : 0))]!;
  }
  // Extras come after the dyeing, so their own colours survive it, and before the copy, so they
  // land together with the figure.
  more?.(own);
  blit(pen.b, own.b, 0, 0);
}

/**
 * Every direction but west counts as 1, including north, south and none at all.
 */
const side = ({ dir }: Pose): number => (dir === 'w' ? -1 : 1);

/** He has always wanted to shoot first. */
const plimbred: Costume = {
  ...plimbCostume,
  moves: { shoot: [4, 10], '': [2, 3] },
  draw(pen, pose) {
    // The base figure is asked for its reach pose while shooting; the brows, the gun and the flash
    // are added here.
    const isShooting = pose.act === 'shoot';
    dyed(pen, { ...pose, act: isShooting ? 'reach' : pose.act }, C.red, (own) => {
      if (pose.dir === 'n') return;
      const s = side(pose);
      const front = pose.dir === 's' ? 0 : s * 4;
      // Each brow runs from a low inner end to a higher outer one: for x 4 from 1 at -28 to 6 at
      // -30.4. That slant is the angry look.
      for (const x of [-4, 4])
        own.line(front + x - Math.sign(x) * 3, -28, front + x + Math.sign(x) * 2, -30.4, C.red[0]);
      // Shooting lifts the gun from -7 to -15 and moves it 4 further out. The outline below
      // multiplies its x offsets by s, so the barrel points the way he faces.
      const [x, y] = isShooting ? [s * 13, -15] : [s * 9, -7];
      own.part(
        own.poly([x, y - 2, x + s * 9, y - 2, x + s * 9, y + 1, x + s * 3, y + 1, x + s * 2, y + 5, x, y + 5]),
        C.grey,
        { b: 3, sh: 0 },
      );
      // The flash shows on odd frames and sits 13 from the grip, just past the barrel, which ends
      // at 9.
      if (isShooting && (pose.anim ?? 0) % 2)
        own.part(own.ell(x + s * 13, y - 0.5, 4, 2.6), C.yellow, { b: 4, sh: 0, ol: C.orange[3] });
    });
  },
};

/** He has always wanted more. */
const plimbgreen: Costume = {
  ...plimbCostume,
  moves: { eat: [4, 6] },
  draw(pen, pose) {
    const isEating = pose.act === 'eat';
    // Odd frames are bites. The same flag sets talk for the face and lifts the thing in his hand
    // from -14 to -18, so mouth and hand keep time.
    const chews = isEating && (pose.anim ?? 0) % 2 === 1;
    dyed(pen, { ...pose, act: isEating ? '' : pose.act, talk: pose.talk || chews }, C.slime, (own) => {
      // What has been a shelf.
      own.part(own.ell(0, -9, 11, 9.4), C.slime, { b: 2 });
      own.part(own.ell(side(pose) * 2, -8, 7, 6), C.slime, flat(3));
      own.dot(side(pose) * 2, -7, 1, 2, C.slime[0]);
      // The belly is drawn from every side, but the food is left out when he faces away.
      if (!isEating || pose.dir === 'n') return;
      const x = side(pose) * 13;
      const y = chews ? -18 : -14;
      own.part(own.rect(x - 3, y - 4, 6, 8), C.grey, { b: 4, sh: 0 });
      own.dot(x - 3, y - 2, 6, 3, C.red[2]);
    });
  },
};

/** Flat on the front, with the tail up; nothing of it is in a hurry. */
export function slothFront(pen: Pen, ramp: Ramp): void {
  // Everything here faces right and holds still. A caller who wants it facing left has to pass a
  // turned pen, as plimbblue does.
  pen.part(pen.cap(-30, -3, -12, -4, 3), ramp, { b: 2 });
  pen.part(pen.ell(-4, -7, 18, 7), ramp, { b: 2 });
  pen.part(pen.ell(-17, -13, 3.4, 3.2), ramp, { b: 4 });
  pen.part(pen.cap(6, -3, 24, -2, 2.4), ramp, { b: 3 });
  for (const y of [-14, -17]) pen.part(pen.cap(16, -9, 0, y, 2.8, 2.2), ramp, { b: 3 });
  // This part keeps the C.plimbw fur whatever ramp is passed in.
  pen.part(pen.ell(21, -8, 10, 7.4), C.plimbw, { b: 2 });
  pen.curve('M22 -8 Q25 -6 28 -8', C.black);
  pen.dot(27, -12, 1, 1, C.plimbw[4]);
}

/** He has always wanted to lie down. */
const plimbblue: Costume = {
  h: 26,
  shadow: 0,
  moves: { '': [4, 2] },
  draw(given, pose) {
    // The lying figure is drawn facing right, so west is made by turning the pen.
    const pen = pose.dir === 'w' ? given.turned() : given;
    // Walking is tested first and therefore wins over any act. It gets the pen as given, not the
    // turned one, because the pose still carries the direction to plimbCostume.
    if (pose.walk !== undefined && pose.walk >= 0) {
      dyed(given, { ...pose, blink: true }, C.sky);
      return;
    }
    if (pose.act === 'flipped') {
      slothFront(pen, C.sky);
      return;
    }
    // Two frames out, two frames in. The belly's centre rises by 1 while its radius grows by 1, so
    // the top goes from -15 to -17 and the underside stays at -1 on the ground.
    const breath = (pose.anim ?? 0) % 4 < 2 ? 0 : 1;
    pen.part(pen.cap(-30, -4, -12, -5, 3.2), C.sky, { b: 2 });
    pen.part(pen.cap(-28, -12, -13, -6, 2.8), C.sky, { b: 3 });
    pen.part(pen.ell(-3, -8 - breath, 16, 7 + breath), C.sky, { b: 3 });
    pen.part(pen.ell(-3, -10 - breath, 9, 4), C.sky, flat(4));
    for (const [x, y] of [
      [32, -16],
      [35, -8],
    ] as const)
      pen.part(pen.cap(24, -8, x, y, 2.8, 2.4), C.sky, { b: 2 });
    pen.part(pen.ell(18, -9, 9.4, 8), C.sky, { b: 3 });
    pen.part(pen.cap(0, -11, 16, -3, 2.4), C.sky, { b: 3 });
    for (const x of [15, 21]) pen.curve(`M${x - 2} -11 Q${x} -9 ${x + 2} -11`, C.black);
    if (pose.talk) pen.part(pen.ell(18, -5, 2.4, 1.8), C.red, flat(1));
    else pen.curve('M15 -6 Q18 -3.6 21 -6', C.black);
    // Sunglasses are for those who look.
    pen.part(pen.ell(-26, -1, 34, 2).and(pen.rect(-36, -2, 70, 3)), C.orange, { b: 3, sh: 0 });
  },
};

// ── Everybody else, as they are this autumn ──

/** The wrong side of a scarf, and a moustache. */
const vottlemother: Costume = {
  ...people.vottle,
  moves: { '*': [8, 6] },
  draw(pen, pose, art) {
    // The calm look is made here, from shut eyes and a halo, so hypno is switched off for the base
    // figure. A gasp is passed on as scared; other acts go through unchanged.
    const isCalm = Boolean(pose.hypno);
    const acts: Readonly<Record<string, string>> = { gasp: 'scared' };
    people.vottle.draw(
      pen,
      { ...pose, hypno: false, blink: pose.blink || isCalm, act: acts[pose.act ?? ''] ?? pose.act },
      art,
    );
    // The scarf hangs on a point 10 below the top of people.vottle, shifted 1.5 towards the side
    // the head is turned to. All the shapes below are measured from it.
    const y = -(people.vottle.h ?? 60) + 10;
    const x = pose.dir === 'e' ? 1.5 : pose.dir === 'w' ? -1.5 : 0;
    pen.part(
      pen.path(
        `M${x - 10} ${y + 4} Q${x - 12} ${y - 12} ${x} ${y - 13} Q${x + 12} ${y - 12} ${x + 10} ${y + 4} Q${x + 8} ${y - 5} ${x} ${y - 5.4} Q${x - 8} ${y - 5} ${x - 10} ${y + 4} Z`,
      ),
      C.rose,
      { b: 3 },
    );
    for (const [dx, dy] of [
      [-7, -6],
      [-3, -10],
      [3, -10],
      [7, -6],
      [0, -7],
    ] as const)
      pen.dot(x + dx - 0.5, y + dy, 2, 2, C.cream[4]);
    // Moustache and label are skipped from behind. The label stays on the right whichever way the
    // figure looks.
    if (pose.dir !== 'n') {
      pen.part(
        pen.poly([x - 4, y + 11, x, y + 9.6, x + 4, y + 11, x + 3, y + 14, x, y + 11.6, x - 3, y + 14]),
        C.rose,
        { b: 3, sh: 0 },
      );
      pen.part(pen.poly([x + 8, y - 9, x + 14, y - 7, x + 13, y - 3, x + 7, y - 5]), C.cream, { b: 4, sh: 0 });
      pen.dot(x + 9, y - 7, 3, 1, C.red[2]);
    }
    if (isCalm) halo(pen, x, y - 15, 9, pose.anim);
  },
};

/** Her head, with a crown of the ninety-sixth proof. */
export function queenHead(pen: Pen, x: number, y: number, pose: Pose = {}): void {
  // Blinking is held back while she is calm, because calmEyes then paints shut lids over the eyes.
  // Those must come after the head, or the head would cover them.
  quennaHead(pen, x, y, { ...pose, hypno: false, blink: pose.blink && !pose.hypno });
  crown(pen, x, y);
  if (!pose.hypno) return;
  calmEyes(
    pen,
    [
      [x - 2.8, y - 1],
      [x + 2.8, y - 1],
    ],
    C.dskin,
  );
  halo(pen, x, y - 20, 8, pose.anim);
}

/**
 * Takes the centre of the head, from which the band sits 8 above and the middle point 19 above.
 * queenHead and queen both rely on these distances.
 */
function crown(pen: Pen, x: number, y: number): void {
  pen.part(
    pen.poly([x - 7, y - 8, x - 8, y - 17, x - 3.6, y - 12, x, y - 19, x + 3.6, y - 12, x + 8, y - 17, x + 7, y - 8]),
    C.gold,
    { b: 3 },
  );
  pen.part(pen.ell(x, y - 11, 1.6, 1.6), C.red, { b: 3, sh: 0 });
  for (const dx of [-4.4, 4.4]) pen.part(pen.ell(x + dx, y - 10.4, 1.1, 1.1), C.sky, { b: 3, sh: 0 });
}

const queen: Costume = {
  ...people.quenna,
  h: 72,
  moves: { '*': [8, 6] },
  draw(pen, pose, art) {
    const isCalm = Boolean(pose.hypno);
    // Measured from the height of people.quenna, whose body is drawn, and not from the 72 above,
    // which is the height with the crown. With the fallback of 60 the head is at -49.4.
    const y = -(people.quenna.h ?? 60) + 10.6;
    const isFront = pose.dir !== 'n';
    // A cloak of curtain, with ermine that used to be cotton wool.
    pen.part(pen.path('M-8 -40 Q0 -44 8 -40 Q15 -18 14 -2 L-14 -2 Q-15 -18 -8 -40 Z'), C.red, { b: 2 });
    // She is drawn after the cloak, so the cloak shows behind her; the ermine follows and lies on
    // her shoulders.
    people.quenna.draw(
      pen,
      { ...pose, hypno: false, blink: pose.blink || isCalm, act: pose.act === 'shock' ? 'scared' : pose.act },
      art,
    );
    // Seven tufts from x -8.1 to 8.1, the outer ones 1.5 lower than the middle one, so that the
    // collar curves down.
    for (let at = -3; at <= 3; at++)
      pen.part(pen.ell(at * 2.7, -40.4 + Math.abs(at) * 0.5, 2, 1.8), C.plimbw, { b: 4, sh: 0, ol: C.plimbw[1] });
    const x = pose.dir === 'e' ? 1.5 : pose.dir === 'w' ? -1.5 : 0;
    crown(pen, x, y);
    if (isCalm && isFront) halo(pen, x, y - 19, 8, pose.anim);
  },
};

/** All that came back from the last election, on wheels. */
const gavelhead6: Costume = {
  h: 88,
  shadow: 24,
  moves: { sad: [6, 5] },
  draw(pen, pose) {
    for (const x of [-15, 15]) {
      pen.part(pen.ell(x, -4, 4, 4), C.grey, { b: 2 });
      pen.dot(x - 0.5, -4.5, 1, 1, C.grey[5]);
    }
    pen.part(pen.rect(-23, -12, 46, 5), C.oak, { b: 3 });
    pen.part(pen.ell(0, -14, 19, 4), C.red, { b: 2 });
    pen.part(pen.poly([-15, -15, 15, -15, 17, -26, 10, -23, 4, -29, -2, -24, -9, -28, -17, -23]), C.cream, { b: 3 });
    // The head is drawn at the origin of a moved pen, so scaling by 1.5 makes it larger without
    // shifting it from -48.
    gaveltonHead(pen.moved(0, -48).scaled(0, 0, 1.5), 0, 0, pose);
    pen.curve('M-10 -68 L-6 -60 L-11 -54', C.cream[1]);
    pen.curve('M12 -44 L8 -38 L11 -33', C.cream[1]);
    if (pose.v === 'tal') {
      pen.curve('M-13 -30 Q0 -15 13 -30', C.gold[3]);
      talismanOn(pen, 0, -20, C.slime, 3.6);
    }
    // The tear drops 3 pixels a frame, from -54 to -39, and starts again after six frames, as many
    // as the move has.
    if (pose.act === 'sad') pen.dot(-8, -54 + ((pose.anim ?? 0) % 6) * 3, 2, 3, C.sky[4]);
  },
};

/** On duty, over the rainbow. */
const harnic6: Costume = {
  h: 86,
  draw(pen, pose, art) {
    const isBlocking = pose.act === 'block';
    // Blocking borrows the sprite's point pose, and v is blanked whatever it holds.
    art.blitSprite(pen, 'harnic', { ...pose, v: '', act: isBlocking ? 'point' : pose.act });
    if (pose.dir === 'n') return;
    const isFront = pose.dir === 's';
    // The sash is laid in 19 short rows from -64 down to -38, running from x -8 to 8 in front and
    // from -5 to 5 in profile. The third dot of a row takes the next colour, which makes the bands
    // slant.
    for (let i = 0; i < 19; i++) {
      const [x, y] = [(isFront ? -8 : -5) + (i * (isFront ? 16 : 10)) / 18, -64 + (i * 26) / 18];
      for (let dx = 0; dx < 3; dx++)
        pen.dot(side(pose) * (x + dx - 1), y, 1, 1.6, RAINBOW[(i + (dx === 2 ? 1 : 0)) % 6]!);
    }
  },
};

/** He has feelings; they wait, too. */
const shopkeeper: Costume = {
  ...dorrin,
  moves: { ...dorrin.moves, panic: [2, 8], sigh: [4, 3] },
  draw(pen, pose, art) {
    // A sigh is the plain stance with shut eyes, one pixel lower during the first two of its four
    // frames. Panic is passed on as scared.
    if (pose.act === 'sigh')
      dorrin.draw(pen.moved(0, (pose.anim ?? 0) < 2 ? 1 : 0), { ...pose, act: '', blink: true }, art);
    else dorrin.draw(pen, { ...pose, act: pose.act === 'panic' ? 'scared' : pose.act }, art);
  },
};

/** With all the legs that are free. */
const sergeant: Costume = {
  ...roach,
  moves: { ...roach.moves, salute: [2, 4] },
  draw(pen, pose, art) {
    roach.draw(pen, pose, art);
    if (pose.act !== 'salute') return;
    const s = side(pose);
    // Two legs are added over the normal drawing, and their tips shift by one pixel on odd frames.
    for (const [x, y] of [
      [3, -14],
      [-1, -13],
    ] as const)
      pen.curve(`M${s * (x - 3)} -6 L${s * (x - 2)} ${y + 1} L${s * (x + 3)} ${y + ((pose.anim ?? 0) % 2)}`, C.hair[0]);
  },
};

/** A rat who is a rabbit by contract. */
const nibbet6: Costume = {
  h: 30,
  shadow: 8,
  draw(pen, pose) {
    // Peeking shows the head alone, 5 above the ground instead of 17.
    if (pose.act === 'peek') {
      nibbetHead(pen, 0, -5, pose);
      return;
    }
    const flies = pose.act === 'fly';
    pen.curve('M-4 -3 Q-12 0 -14 -7', C.pink[2]);
    pen.part(pen.ell(0, -7, 5.4, 6.4), C.rat, { b: 3 });
    pen.part(pen.path('M-5 -10 Q0 -13 5 -10 L5.4 -4 L-5.4 -4 Z'), C.orange, { b: 2 });
    pen.line(-4, -11, 4, -4, C.night[0]);
    // In flight both arms go up to -16; otherwise one arm hangs at -6, and the three buttons of
    // light above the head are drawn.
    for (const s of flies ? [-1, 1] : [1]) pen.part(pen.cap(s * 4, -9, s * 9, flies ? -16 : -6, 1.6), C.rat, { b: 3 });
    nibbetHead(pen, 0, -17, pose);
    if (!flies)
      for (const [x, colour] of [
        [-4, C.lamp],
        [0, C.yellow[3]],
        [4, C.lamp],
      ] as const)
        pen.dot(x, -27, 1, 1, colour);
  },
};

/** The guru; looked at closely, he is many. */
const oddrick6: Costume = {
  h: 72,
  moves: { '*': [8, 5], magic: [8, 8] },
  draw(pen, pose, art) {
    const isGerm = pose.v === 'germ';
    // The returned rectangle tells the loop below which pixels to recolour. The value germ is kept
    // from the sprite, and anim reaches it for magic alone.
    const { x, y, w, h } = art.blitSprite(pen, 'oddrick', {
      ...pose,
      v: isGerm ? '' : pose.v,
      anim: pose.act === 'magic' ? pose.anim : undefined,
    });
    const { b } = pen;
    if (isGerm)
      for (let py = y; py < y + h; py++)
        for (let px = x; px < x + w; px++) {
          const colour = b.get(px, py);
          // Empty pixels stay empty and black stays black, so the silhouette and its outlines
          // hold.
          if (!colour || colour === C.black) continue;
          // Cells of two by two pixels share a colour, and adding anim to the row makes the
          // pattern crawl upwards. A chance of 0.6, for example, falls under 0.86 and gives
          // C.slime[3].
          const chance = hash(px >> 1, (py + (pose.anim ?? 0)) >> 1, 7);
          b.set(px, py, chance < 0.22 ? C.teal[3] : chance < 0.56 ? C.mint[3] : chance < 0.86 ? C.slime[3] : C.mint[4]);
        }
    if (pose.dir === 'n') return;
    const front = pose.dir === 's' ? 0 : side(pose) * 3;
    // Painted after the recolouring, or the eyes would be speckled too.
    if (isGerm)
      for (const eye of [-3.4, 3.4])
        pen.part(pen.ell(front + eye, -54.6, 2.6, 2.8), C.teal, { ...flat(0), ol: C.black });
    // From the front there are two lights, at -3.5 and 3.5. In profile one is left, facing west at
    // -1.6 - 3.5 = -5.1, but a germ keeps both.
    if (!pose.blink)
      for (const eye of isGerm || pose.dir === 's' ? [-3.5, 3.5] : [3.5])
        pen.part(
          pen.ell(
            (pose.dir === 's' ? 0 : side(pose) * (isGerm ? 3 : 1.6)) + eye * (pose.dir === 's' ? 1 : side(pose)),
            -54.8,
            1.7,
            2,
          ),
          C.glow,
          { ...flat(4), ol: isGerm ? C.black : C.skin[0]! },
        );
    if (isGerm) pen.curve(`M${front - 4} -47.4 Q${front} ${pose.talk ? -42 : -44.6} ${front + 4} -47.4`, C.black);
  },
};

/** With `frame` 1 somebody weighs a sixth: each step is a leap, and his shadow stays on the ground. */
const leaping = (usual: Costume, high: number): Costume => ({
  ...usual,
  draw(pen, pose, art) {
    const { frame, walk = -1 } = pose;
    // Walk is cut into eighths and read at the middle of each, so the lift takes two heights and
    // does not reach 0. With high 14 and walk 0.3 the step is 0.3125, the sine 0.92 and the lift
    // 13.
    const up = frame && walk >= 0 ? Math.abs(Math.sin((Math.floor(walk * 8) / 8 + 1 / 16) * Math.PI * 2)) * high : 0;
    usual.draw(up ? pen.moved(0, -Math.round(up)) : pen, pose, art);
  },
});

/** Whoever is upside down here hangs by the feet from where they were, and throws no shadow on the floor. */
const hanging = (usual: Costume, high = usual.h ?? 60): Costume => ({
  ...usual,
  shadow: 0,
  // Just the lift by high happens here, and an upright pose is drawn where it stands.
  draw: (pen, pose, art) => usual.draw(pose.upside ? pen.moved(0, -high) : pen, pose, art),
});

/**
 * The keys are what a lookup has to use, and they differ from the constants in places: dorrin is
 * the shopkeeper and roach the sergeant. The entry for plimbred sets its shadow after spreading
 * hanging, which would otherwise leave it at 0. The two held entries reuse a costume with a lift
 * of their own.
 */
export const costumes: Readonly<Record<string, Costume>> = {
  drovik: leaping(drovikCostume, 8),
  plimb: leaping(plimbCostume, 14),
  plimbgreenmere6,
  plimbred: { ...hanging(plimbred, 46), shadow: plimbred.shadow ?? 11 },
  plimbgreen,
  plimbblue,
  vottlemother,
  queen,
  gavelhead6,
  harnic6,
  nibbet6,
  dorrin: shopkeeper,
  roach: sergeant,
  oddrick6,
  oddrickheld: hanging(oddrick6, 76), // In the middle of the wheel.
  drovikheld: hanging(drovikCostume, 68),
};
