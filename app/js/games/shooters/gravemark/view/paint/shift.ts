/*
 * Describes nine figures as data with drawing hooks. Each body starts from the ordinary
 * proportions, overrides some of them, names its clothes by ramp and shade, and paints its own
 * head, with most adding something worn and a few something behind. The hooks get the joints of
 * one pose and paint straight into its picture, choosing by view (F front, S side, B back) and by
 * what the arms do. Within a hook the order of calls is the order of layers, so what comes later
 * covers what came before. The table at the end ties each body to a four-letter name and its frame
 * letters.
 */
import type { Body, Joints } from './human.ts';
import { blob, limb, line, poly } from './marks.ts';
import { C, R } from './palette.ts';

/** The people of the last shift: what they wore that day, and what has grown out of it since. */

const ordinary = { size: 1, hip: 23, shoulder: 41, neck: 51, chest: 9, belly: 8, leg: 4, arm: 3 };

/**
 * Square eyes that grow with the figure: the dot is 2 pixels at size 1 and 3 at size 1.9. From
 * behind there are none, so callers need no check of their own for these.
 */
const eyes = ({ pic, head: [x, y], pose, size }: Joints, colour: number, apart = 2.4, up = 0): void => {
  if (pose.view === 'B') return;
  const dot = Math.max(1, Math.round(1.5 * size));
  // The side view looks towards larger x, so its single eye sits 3 units ahead of the middle.
  const places = pose.view === 'S' ? [3] : [-apart, apart];
  // Positions are rounded because the picture's byte array ignores a write at a fractional index.
  for (const place of places)
    pic.rect(Math.round(x + place * size - dot / 2), Math.round(y - up * size), dot, dot, colour);
};

/**
 * Two limbs make the bend. For dx -5 and dy -10 at size 1 the first ends at -3, -4.5 and the
 * second goes on to -5, -10, thinner and brighter, so the horn leans out first and then rises. The
 * root is given in pixels, but the reach is multiplied by the size.
 */
const horn = ({ pic, size }: Joints, x: number, y: number, dx: number, dy: number, ramp: number = R.TAN): void => {
  limb(pic, x, y, x + dx * 0.6 * size, y + dy * 0.45 * size, 2.1 * size, 1.5 * size, ramp, 9);
  limb(pic, x + dx * 0.6 * size, y + dy * 0.45 * size, x + dx * size, y + dy * size, 1.4 * size, 0.5 * size, ramp, 12);
};

/** A gun in both hands: towards us a muzzle, from the side a barrel. */
const gun = (joints: Joints, length: number, thick: number, ramp: number): void => {
  const { pic, pose, size, hands } = joints;
  if (pose.view === 'B') return;
  // The second hand leads: the gun here, and the ladle, the tube and the paper further down, all
  // hang on it.
  const [x, y] = hands[1]!;
  const isUp = pose.arms === 'aim' || pose.arms === 'fire';
  if (pose.view === 'S') {
    // From the side a lowered gun slopes down by half its length; aimed or fired it lies level.
    const drop = isUp ? 0 : length * 0.5;
    limb(
      pic,
      x - 5 * size,
      y - size,
      x + length * size,
      y - size + drop * size,
      thick * size,
      thick * 0.7 * size,
      ramp,
      8,
    );
    // The flash sits 4 units past the end of the barrel, so it moves along with the gun's length.
    if (pose.arms === 'fire') blob(pic, x + (length + 4) * size, y - size, 5 * size, 4 * size, R.YELLOW, 14, 3);
  } else if (isUp) {
    // Pointed at us, the gun is centred between the two hands, though its height follows the
    // second one alone.
    const middle = (joints.hands[0]![0] + x) / 2;
    blob(pic, middle, y - size, (thick + 1.4) * size, (thick + 1.4) * size, ramp, 8);
    // The dark bore must come after the disc of the barrel, or the disc would cover it.
    blob(pic, middle, y - size, thick * 0.7 * size, thick * 0.7 * size, R.GRAY, 1, 1);
    if (pose.arms === 'fire') {
      // The flash hides the muzzle: a wide orange one first, then a smaller yellow one as its
      // core.
      blob(pic, middle, y - size, 8 * size, 7 * size, R.ORANGE, 13, 3);
      blob(pic, middle, y - size, 4.5 * size, 4 * size, R.YELLOW, 15, 2);
    }
  } else limb(pic, x, y, x - 2 * size, y + length * 0.7 * size, thick * size, thick * 0.7 * size, ramp, 7);
};

/**
 * Head and coat use fixed pixel offsets, which suits the ordinary size of 1; only the eyes and the
 * gun follow the size.
 */
const watchman: Body = {
  ...ordinary,
  coat: [R.OLIVE, 7],
  trousers: [R.BROWN, 5],
  boots: [R.GRAY, 3],
  skin: [R.SKIN, 7],
  sleeve: [R.OLIVE, 7],
  head: (joints) => {
    const { pic, head, pose } = joints;
    const [x, y] = head;
    // From behind the head takes the brown of the cap, so that no face shows.
    blob(pic, x, y, 5, 6, pose.view === 'B' ? R.BROWN : R.SKIN, 7);
    // Flaps to both sides: one knows him by his ears.
    blob(pic, x, y - 4, 7.5, 4, R.BROWN, 5);
    if (pose.view !== 'S') {
      blob(pic, x - 8, y - 1, 3, 4.4, R.BROWN, 5);
      blob(pic, x + 8, y - 1, 3, 4.4, R.BROWN, 5);
    } else blob(pic, x - 2, y, 3, 5, R.BROWN, 5);
    if (pose.view === 'F') blob(pic, x, y - 5, 1.8, 1.8, R.RED, 11, 3);
    eyes(joints, C(R.RED, 13), 2.2, 0);
    if (pose.view === 'F') pic.rect(Math.round(x - 2), Math.round(y + 3), 4, 1, C(R.GRAY, 1));
  },
  worn: (joints) => {
    const { pic, x, shoulder, hip, pose } = joints;
    // Four quilted seams, 4 pixels apart. They are tinted rather than painted, so the shading of
    // the coat stays visible, and the side view narrows them to 0.6.
    for (let seam = 0; seam < 4; seam++)
      for (let dx = -7; dx <= 7; dx++)
        pic.tint(Math.round(x + dx * (pose.view === 'S' ? 0.6 : 1)), Math.round(shoulder + 4 + seam * 4), -2);
    pic.rect(Math.round(x - 8), Math.round(hip - 3), pose.view === 'S' ? 12 : 16, 2, C(R.GRAY, 2));
    // The gun comes last because it is held in front of coat and belt.
    gun(joints, 8, 1.5, R.GRAY);
  },
};

const fitter: Body = {
  ...ordinary,
  chest: 10.5,
  belly: 9,
  arm: 3.6,
  leg: 4.4,
  coat: [R.BLUE, 6],
  trousers: [R.BLUE, 5],
  boots: [R.BROWN, 4],
  skin: [R.SKIN, 6],
  sleeve: [R.BLUE, 6],
  // Paints the bottle for the side view alone. In the back view both bottles are painted with the
  // worn things instead, and from the front none is seen.
  behind: ({ pic, x, shoulder, pose }) => {
    if (pose.view === 'F') return;
    const dx = pose.view === 'S' ? -9 : 0;
    if (pose.view === 'S') limb(pic, x + dx, shoulder + 2, x + dx, shoulder + 16, 4, 4, R.RED, 7);
  },
  head: (joints) => {
    const { pic, head, pose } = joints;
    const [x, y] = head;
    blob(pic, x, y, 6, 6.5, R.GRAY, 4);
    // The welding mask: a slab with a slot that glows.
    if (pose.view === 'F') {
      // The slab is brightest 2 pixels left of its middle and loses a shade every 3 pixels: 7
      // there, 5 at x + 4.
      poly(
        pic,
        [
          [x - 7, y - 7],
          [x + 7, y - 7],
          [x + 6, y + 7],
          [x, y + 9],
          [x - 6, y + 7],
        ],
        (px) => C(R.STEEL, 7 - Math.abs(px - x + 2) / 3),
      );
      // The dark slot is 10 by 4 and the glow within it 8 by 2, which leaves a dark frame of one
      // pixel. Swapped, the slot would put the glow out.
      pic
        .rect(Math.round(x - 5), Math.round(y - 3), 10, 4, C(R.GRAY, 1))
        .rect(Math.round(x - 4), Math.round(y - 2), 8, 2, C(R.GREEN, 13));
    } else if (pose.view === 'S') {
      poly(
        pic,
        [
          [x + 1, y - 8],
          [x + 8, y - 6],
          [x + 9, y + 6],
          [x + 3, y + 9],
        ],
        C(R.STEEL, 7),
      );
      pic.rect(Math.round(x + 6), Math.round(y - 3), 3, 3, C(R.GREEN, 12));
    } else pic.rect(Math.round(x - 6), Math.round(y - 2), 12, 2, C(R.BROWN, 7));
  },
  worn: (joints) => {
    const { pic, x, shoulder, hip, pose } = joints;
    if (pose.view === 'F') {
      // A leather apron, lightest down the middle and a shade darker every 4 pixels outwards.
      // Every fifth row of the picture is darker by one more, as a crease.
      poly(
        pic,
        [
          [x - 6, shoulder + 4],
          [x + 6, shoulder + 4],
          [x + 8, hip + 6],
          [x - 8, hip + 6],
        ],
        (px, py) => C(R.BROWN, 7 - Math.abs(px - x) / 4 - (py % 5 === 0 ? 1 : 0)),
      );
    }
    // The two bottles on the back, red on the left and steel on the right.
    if (pose.view === 'B')
      for (const dx of [-4, 4])
        limb(pic, x + dx, shoulder + 1, x + dx, shoulder + 15, 3.6, 3.6, dx < 0 ? R.RED : R.STEEL, 7);
    gun(joints, 13, 2.3, R.STEEL);
  },
};

const speaker: Body = {
  ...ordinary,
  neck: 54,
  chest: 9,
  coat: [R.TAN, 6],
  trousers: [R.GRAY, 4],
  boots: [R.GRAY, 2],
  skin: [R.TAN, 8],
  sleeve: [R.TAN, 6],
  head: ({ pic, head: [x, y], pose, shoulder }) => {
    // The pole from the shoulders to the middle of the head goes first, so that the horn covers
    // its upper end.
    limb(pic, x, shoulder, x, y, 2, 2, R.STEEL, 7);
    if (pose.view === 'S') {
      // A horn that opens to the front.
      poly(
        pic,
        [
          [x - 7, y - 3],
          [x + 2, y - 4],
          [x + 13, y - 12],
          [x + 13, y + 11],
          [x + 2, y + 3],
          [x - 7, y + 3],
        ],
        (_px, py) => C(R.STEEL, 11 - Math.abs(py - y + 4) / 2),
      );
      // A bright rim along the opening. The side view ends here and has no mouth that changes when
      // firing.
      pic.rect(Math.round(x + 12), Math.round(y - 12), 2, 24, C(R.STEEL, 13));
      return;
    }
    // Front and back share this disc. The back then gets a small hub, the front a dark funnel with
    // a steel core and the mouth.
    blob(pic, x, y, 13, 12, R.STEEL, 9, 4);
    if (pose.view === 'B') {
      blob(pic, x, y, 5, 5, R.GRAY, 4);
      return;
    }
    blob(pic, x, y, 10.5, 9.5, R.GRAY, 3, -5);
    // The mouth turns from red to yellow while firing, so the head takes part in that pose along
    // with the gun.
    const mouth = pose.arms === 'fire' ? C(R.YELLOW, 13) : C(R.RED, 9);
    blob(pic, x, y, 4, 3.6, R.STEEL, 6);
    pic.rect(Math.round(x - 2), Math.round(y - 1), 4, 2, mouth);
  },
  worn: (joints) => {
    const { pic, x, shoulder, pose } = joints;
    // A belt of nine cartridges across the chest. Each lies 1.8 further right and 1.6 lower than
    // the last, and the shades 7 and 11 alternate so that neighbours stay apart.
    if (pose.view === 'F')
      for (let round = 0; round < 9; round++)
        pic.rect(
          Math.round(x - 8 + round * 1.8),
          Math.round(shoulder + 2 + round * 1.6),
          2,
          3,
          C(R.YELLOW, round % 2 ? 11 : 7),
        );
    gun(joints, 15, 2.8, R.GRAY);
  },
};

const imp: Body = {
  ...ordinary,
  size: 1.04,
  chest: 9.5,
  belly: 7,
  arm: 3.2,
  coat: [R.RUST, 7],
  trousers: [R.RUST, 6],
  boots: [R.GRAY, 3],
  skin: [R.RUST, 8],
  goat: true,
  claws: true,
  head: (joints) => {
    const { pic, head, pose, size } = joints;
    const [x, y] = head;
    const side = pose.view === 'S';
    // The horns come before the head, which then covers their roots. The side view has just one,
    // leaning backwards.
    horn(joints, x - (side ? 1 : 4), y - 4, side ? -3 : -5, -10);
    if (!side) horn(joints, x + 4, y - 4, 5, -10);
    blob(pic, x, y, 6 * size, 6.4 * size, R.RUST, 8);
    if (pose.view === 'B') return;
    if (side) blob(pic, x + 5, y + 2, 3, 2.6, R.RUST, 7);
    eyes(joints, C(R.YELLOW, 14), 2.8, 1);
    // The mouth is a line while walking and opens to 3 pixels in the other arm poses.
    pic.rect(Math.round(x - (side ? 0 : 3)), Math.round(y + 3), 7, pose.arms === 'walk' ? 1 : 3, C(R.GRAY, 1));
    // The teeth go on after the mouth, along its upper row, or the dark would cover them.
    for (const tooth of [-2, 0, 2]) pic.set(Math.round(x + tooth + (side ? 2 : 0)), Math.round(y + 3), C(R.TAN, 14));
  },
  worn: ({ pic, x, shoulder, hip, pose, hands }) => {
    // The vest in which one is seen from afar.
    const half = pose.view === 'S' ? 6 : 9;
    poly(
      pic,
      [
        [x - half, shoulder - 1],
        [x + half, shoulder - 1],
        [x + half - 1, hip - 3],
        [x - half + 1, hip - 3],
      ],
      (px, py) => {
        // The tape is a band about 3 pixels high, 7 below the shoulder. Front and back also get
        // two upright strips, 5 pixels to either side of the middle.
        const isTape = Math.abs(py - shoulder - 7) < 1.5 || (pose.view !== 'S' && Math.abs(Math.abs(px - x) - 5) < 1.2);
        return isTape ? C(R.TAN, 14) : C(R.ORANGE, 9 - Math.abs(px - x + 3) / 4);
      },
    );
    if (pose.view === 'F')
      pic.rect(Math.round(x - 1), Math.round(shoulder), 2, Math.round(hip - shoulder - 4), C(R.RUST, 5));
    // Fire gathers in the hand while aiming; in the firing pose it is no longer painted, as if it
    // had left.
    if (pose.arms === 'aim' && pose.view !== 'B') blob(pic, hands[1]![0], hands[1]![1] - 3, 4, 4, R.ORANGE, 13, 4);
  },
};

/**
 * Taller and much thinner than the ordinary body, with nothing worn or behind, so limbs and head
 * alone make the figure.
 */
const overtimer: Body = {
  ...ordinary,
  size: 1.1,
  hip: 26,
  shoulder: 45,
  neck: 54,
  chest: 7,
  belly: 5,
  leg: 2.6,
  arm: 2.2,
  coat: [R.GRAY, 8],
  trousers: [R.GRAY, 7],
  boots: [R.GRAY, 6],
  skin: [R.GRAY, 10],
  claws: true,
  head: (joints) => {
    const {
      pic,
      head: [x, y],
    } = joints;
    blob(pic, x, y - 1, 5, 8, R.GRAY, 10);
    eyes(joints, C(R.GRAY, 1), 2.2, 2);
    pic.rect(Math.round(x - 1), Math.round(y + 2), 3, 4, C(R.GRAY, 1));
  },
};

const cook: Body = {
  ...ordinary,
  size: 1.12,
  hip: 20,
  shoulder: 40,
  neck: 49,
  chest: 15,
  belly: 18,
  leg: 6,
  arm: 5,
  coat: [R.TAN, 11],
  trousers: [R.FLESH, 6],
  boots: [R.RED, 4],
  skin: [R.FLESH, 8],
  head: (joints) => {
    const { pic, head, pose } = joints;
    const [x, y] = head;
    blob(pic, x, y + 1, 8, 7, R.FLESH, 8);
    // The band of the hat is brightest 2 pixels left of the middle, 13 there and 11 at x + 4; the
    // three puffs then overlap its upper edge.
    pic.rect(Math.round(x - 7), Math.round(y - 9), 14, 5, (px) => C(R.TAN, 13 - Math.abs(px - x + 2) / 3));
    for (const dx of [-5, 0, 5]) blob(pic, x + dx, y - 12, 5, 5, R.TAN, 12, 4);
    // The eyes would leave out the back view by themselves, but the mouth and the nose need this
    // check.
    if (pose.view === 'B') return;
    eyes(joints, C(R.GRAY, 1), 3, 0);
    pic.rect(Math.round(x - 3), Math.round(y + 3), 7, 2, C(R.RED, 9));
    blob(pic, x + (pose.view === 'S' ? 7 : 0), y + 1.5, 1.8, 1.6, R.RED, 8);
  },
  worn: ({ pic, x, shoulder, hip, pose, hands, size }) => {
    if (pose.view === 'F') {
      // The last term darkens one pixel in thirteen of each row by a shade, and each row down the
      // pattern moves 2 to the right, which gives the cloth a slanting weave. The width of the
      // apron follows the size.
      poly(
        pic,
        [
          [x - 11 * size, shoulder + 7],
          [x + 11 * size, shoulder + 7],
          [x + 15 * size, hip + 8],
          [x - 15 * size, hip + 8],
        ],
        (px, py) => C(R.TAN, 13 - Math.abs(px - x + 4) / 6 - ((px * 5 + py * 3) % 13 === 0 ? 1 : 0)),
      );
      // Stains as offset from the shoulder and radius, painted after the apron they lie on.
      for (const [dx, dy, r] of [
        [-6, 14, 3],
        [5, 19, 4.5],
        [1, 11, 2],
        [9, 12, 1.6],
      ] as const)
        blob(pic, x + dx, shoulder + dy, r, r, R.RED, 6, 3);
    }
    if (pose.view === 'B') return;
    // The ladle.
    const [hx, hy] = hands[1]!;
    // Downwards is positive: while walking the ladle hangs 12 pixels below the hand, in any other
    // pose it is raised 14 above it.
    const up = pose.arms === 'walk' ? 12 : -14;
    limb(pic, hx, hy, hx + 3, hy + up, 1.3, 1.3, R.STEEL, 9);
    blob(pic, hx + 3, hy + up, 5, 4, R.STEEL, 9);
    // A pale splash at the bowl of the ladle, wherever the raised ladle has put it.
    if (pose.arms === 'fire') blob(pic, hx + 3, hy + up, 4, 4, R.TAN, 14, 3);
  },
};

const foreman: Body = {
  ...ordinary,
  size: 1.2,
  hip: 24,
  shoulder: 42,
  neck: 52,
  chest: 12.5,
  belly: 9,
  leg: 5,
  arm: 4.4,
  coat: [R.FLESH, 8],
  trousers: [R.BROWN, 5],
  boots: [R.GRAY, 3],
  skin: [R.FLESH, 8],
  goat: true,
  claws: true,
  head: (joints) => {
    const { pic, head, pose } = joints;
    const [x, y] = head;
    const side = pose.view === 'S';
    blob(pic, x, y, 6.5, 7.5, R.FLESH, 8);
    if (side) blob(pic, x + 6, y + 3, 3.6, 3, R.FLESH, 7);
    // A white helmet; the horns have made their own way out.
    blob(pic, x, y - 5, 9, 6, R.TAN, 13, 5);
    // The brim reaches 2 pixels further forward in the side view, as the peak of the helmet.
    pic.rect(Math.round(x - 9), Math.round(y - 3), side ? 21 : 19, 2, C(R.TAN, 10));
    // Unlike the imp's, these horns are painted after the head and the helmet, so their roots lie
    // on top and seem to break through.
    horn(joints, x - (side ? 2 : 8), y - 4, side ? -8 : -10, -9);
    if (!side) horn(joints, x + 8, y - 4, 10, -9);
    if (pose.view === 'B') return;
    eyes(joints, C(R.GREEN, 14), 3, -1);
    pic.rect(Math.round(x - (side ? -2 : 4)), Math.round(y + 5), 8, 2, C(R.GRAY, 1));
    // Two teeth, each one pixel wide, over the mouth that was just painted; in the side view they
    // move forward with it.
    pic
      .rect(Math.round(x - (side ? -3 : 3)), Math.round(y + 5), 1, 2, C(R.TAN, 14))
      .rect(Math.round(x + (side ? 7 : 3)), Math.round(y + 5), 1, 2, C(R.TAN, 14));
  },
  worn: ({ pic, x, shoulder, pose, hands }) => {
    if (pose.view === 'F') {
      // Braces, and a pass with a photograph from before.
      for (const dx of [-7, 6]) pic.rect(Math.round(x + dx), Math.round(shoulder - 2), 2, 20, C(R.RED, 7));
      pic
        .rect(Math.round(x - 4), Math.round(shoulder + 8), 8, 6, C(R.TAN, 14))
        .rect(Math.round(x - 3), Math.round(shoulder + 9), 3, 4, C(R.SKIN, 7));
    }
    // Both hands glow in every pose but walking and pain, and from behind too, since the view is
    // not asked here.
    if (pose.arms !== 'walk' && pose.arms !== 'pain')
      for (const [hx, hy] of hands) blob(pic, hx, hy, 6, 6, R.GREEN, 12, 5);
  },
};

const mechanic: Body = {
  ...ordinary,
  size: 1.9,
  hip: 24,
  shoulder: 42,
  neck: 51,
  chest: 13,
  belly: 9,
  leg: 5,
  arm: 4.4,
  coat: [R.STEEL, 6],
  trousers: [R.STEEL, 7],
  boots: [R.GRAY, 4],
  skin: [R.RUST, 7],
  sleeve: [R.RUST, 6],
  behind: ({ pic, x, shoulder, pose }) => {
    // Two stacks that smoke.
    for (const dx of pose.view === 'S' ? [-16, -11] : [-14, 12]) {
      limb(pic, x + dx, shoulder + 8, x + dx, shoulder - 32, 4, 3.4, R.GRAY, 5);
      blob(pic, x + dx, shoulder - 36, 5, 4, R.GRAY, 9, 4);
    }
  },
  head: (joints) => {
    const { pic, head, pose } = joints;
    const [x, y] = head;
    const side = pose.view === 'S';
    blob(pic, x, y, 11, 12, R.RUST, 7);
    // The horn helper multiplies the reach by the size, so at size 1.9 these stretch about 17
    // pixels out and 15 up, although the numbers look small.
    horn(joints, x - (side ? 3 : 9), y - 7, -9, -8, R.STEEL);
    if (!side) horn(joints, x + 9, y - 7, 9, -8, R.STEEL);
    if (pose.view === 'B') return;
    pic.rect(Math.round(x - (side ? 2 : 10)), Math.round(y + 2), side ? 14 : 20, 9, C(R.STEEL, 8));
    // Four glowing slots, 4 pixels apart and 2 wide, so the grille shows between them. In front
    // they run from x - 7 to x + 6.
    for (let slot = 0; slot < 4; slot++)
      pic.rect(Math.round(x - (side ? 0 : 7) + slot * 4), Math.round(y + 4), 2, 6, C(R.ORANGE, 12));
    eyes(joints, C(R.YELLOW, 14), 3, 2);
  },
  worn: ({ pic, x, shoulder, hip, pose, hands, size }) => {
    if (pose.view === 'F') {
      // The furnace door stands open.
      blob(pic, x, shoulder + 15, 13, 12, R.GRAY, 3);
      // The fire grows hotter inwards, orange on the grey opening and yellow on the orange. The
      // five bars must follow last to stand before the flames.
      blob(pic, x, shoulder + 15, 10, 9, R.ORANGE, 12, 4);
      blob(pic, x, shoulder + 17, 6, 5, R.YELLOW, 14, 3);
      for (let bar = -2; bar <= 2; bar++)
        pic.rect(Math.round(x + bar * 4), Math.round(shoulder + 5), 2, 20, C(R.GRAY, 2));
    } else
      for (let band = 0; band < 3; band++)
        pic.rect(Math.round(x - 15), Math.round(shoulder + 6 + band * 9), 30, 2, C(R.STEEL, 11));
    // The belt comes ahead of the return below, since the back view needs it too.
    line(pic, x - 16, hip, x + 16, hip, C(R.YELLOW, 9), 3);
    if (pose.view === 'B') return;
    // One hand is a tube, the other a hook.
    const [hx, hy] = hands[1]!;
    if (pose.view === 'S') {
      // The tube ends 12 pixels lower while walking and is level otherwise. The flash sits 8
      // pixels beyond that level end.
      limb(pic, hx - 8, hy, hx + 18, hy - (pose.arms === 'walk' ? -12 : 0), 6, 6.5, R.STEEL, 8);
      if (pose.arms === 'fire') blob(pic, hx + 26, hy, 12, 9, R.ORANGE, 13, 4);
    } else {
      // From the front one looks into the tube, so it is a disc with a dark bore, and the flash
      // has to be painted over both.
      blob(pic, hx, hy, 8.5, 8.5, R.STEEL, 9);
      blob(pic, hx, hy, 5.5, 5.5, R.GRAY, 1, 1);
      if (pose.arms === 'fire') {
        blob(pic, hx, hy, 13, 12, R.ORANGE, 13, 4);
        blob(pic, hx, hy, 7, 7, R.YELLOW, 15, 2);
      }
      const [lx, ly] = hands[0]!;
      // Dots on a circle of radius 6, centred 8 pixels below the first hand. The angle runs from
      // -1 to about 3.8 radians, roughly three quarters of a turn, and leaves the hook open at the
      // top.
      for (let step = 0; step < 26; step++)
        blob(
          pic,
          lx + 6 * Math.cos(step / 5.2 - 1),
          ly + 8 + 6 * Math.sin(step / 5.2 - 1),
          1.8 * (size / 1.9),
          1.8,
          R.STEEL,
          10,
        );
    }
  },
};

const chief: Body = {
  ...ordinary,
  size: 2,
  hip: 21,
  shoulder: 39,
  neck: 48,
  chest: 17,
  belly: 17,
  leg: 6,
  arm: 5,
  coat: [R.GRAY, 5],
  trousers: [R.GRAY, 4],
  boots: [R.BROWN, 3],
  skin: [R.PURPLE, 8],
  sleeve: [R.GRAY, 5],
  head: (joints) => {
    const { pic, head, pose } = joints;
    const [x, y] = head;
    const side = pose.view === 'S';
    // Horns that hang: they used to stand.
    for (const way of side ? [-1] : [-1, 1]) {
      // Each horn has three parts: 14 pixels outwards and slightly up, 10 further out and 12 down,
      // then straight down to a thin tip. The head follows afterwards and hides the root.
      const root = x + way * (side ? 4 : 11);
      limb(pic, root, y - 8, root + way * 14, y - 14, 5, 4.4, R.TAN, 8);
      limb(pic, root + way * 14, y - 14, root + way * 24, y - 2, 4.2, 3, R.TAN, 9);
      limb(pic, root + way * 24, y - 2, root + way * 24, y + 12, 3, 1, R.TAN, 11);
    }
    blob(pic, x, y, 14, 15, R.PURPLE, 8);
    if (pose.view === 'B') return;
    // In the side view the face sits 8 pixels ahead of the middle and shows one eye.
    const middle = side ? x + 8 : x;
    for (const dx of side ? [0] : [-6, 6]) {
      // Layers of one eye: the white, the pupil, then a ring of 30 dots for the glasses. The last
      // dot is at about 6.2 radians, nearly a full turn, so the ring closes.
      blob(pic, middle + dx, y - 2, 5, 5, R.TAN, 13, 2);
      blob(pic, middle + dx, y, 2, 2.4, R.GRAY, 1, 1);
      // Glasses, and what runs out from under them.
      for (let step = 0; step < 30; step++)
        pic.set(
          Math.round(middle + dx + 5.4 * Math.cos(step / 4.7)),
          Math.round(y - 2 + 5.4 * Math.sin(step / 4.7)),
          C(R.GRAY, 2),
        );
      // The tears start just below the ring, whose lowest point is 3.4 pixels under the middle of
      // the head.
      pic.rect(Math.round(middle + dx - 1), Math.round(y + 4), 2, 6, C(R.CYAN, 13));
    }
    // Two strokes that meet 2 pixels above their outer ends, so the corners of the mouth hang
    // down.
    limb(pic, middle - 6, y + 11, middle, y + 9, 1.2, 1.2, R.GRAY, 1, 1);
    limb(pic, middle, y + 9, middle + 6, y + 11, 1.2, 1.2, R.GRAY, 1, 1);
  },
  worn: ({ pic, x, shoulder, hip, pose, hands }) => {
    if (pose.view === 'F') {
      // The shirt is a triangle with its point down, and the tie must come after it. The tie
      // darkens from left to right, a shade every 3 pixels.
      poly(
        pic,
        [
          [x - 9, shoulder - 6],
          [x + 9, shoulder - 6],
          [x, shoulder + 26],
        ],
        C(R.TAN, 13),
      );
      poly(
        pic,
        [
          [x - 3, shoulder - 4],
          [x + 3, shoulder - 4],
          [x + 5, shoulder + 20],
          [x, shoulder + 27],
          [x - 5, shoulder + 20],
        ],
        (px) => C(R.RED, 8 - (px - x) / 3),
      );
      for (let button = 0; button < 2; button++) blob(pic, x, hip - 8 + button * 9, 1.8, 1.8, R.GRAY, 2);
      // Three medals, 5 pixels apart. The ribbon comes after the disc, red, blue and red again.
      for (const medal of [0, 1, 2]) {
        blob(pic, x + 16 + medal * 5, shoulder + 4, 2.2, 2.2, R.YELLOW, 11, 5);
        pic.rect(Math.round(x + 15 + medal * 5), Math.round(shoulder - 3), 3, 5, C(medal % 2 ? R.BLUE : R.RED, 8));
      }
    }
    // Firing lights up both hands in each view, while the paper below is held up only when aiming
    // and seen from the front.
    if (pose.arms === 'fire') for (const [hx, hy] of hands) blob(pic, hx, hy, 10, 10, R.GREEN, 12, 5);
    // The sheet is 17 by 21 pixels and hangs on the second hand. It is painted last so that it
    // covers the chest, with two grey lines as writing.
    if (pose.arms === 'aim' && pose.view === 'F')
      pic
        .rect(Math.round(hands[1]![0] - 8), Math.round(hands[1]![1] - 14), 17, 21, C(R.TAN, 14))
        .rect(Math.round(hands[1]![0] - 5), Math.round(hands[1]![1] - 10), 11, 2, C(R.GRAY, 4))
        .rect(Math.round(hands[1]![0] - 5), Math.round(hands[1]![1] - 5), 11, 1, C(R.GRAY, 4));
  },
};

/**
 * Frame letters for each way to die. The torn frames go on where the plain death ends, at M.
 */
const common = { death: 'HIJKL', torn: 'MNOPQR' };
const whole = { death: 'HIJKL' };
/**
 * Two more frames of dying take M and N, letters that the torn frames use above, so the two sets
 * cannot simply be joined.
 */
const large = { death: 'HIJKLMN' };

/**
 * Each entry holds the name, the body and its frame letters. The constant assertion keeps the
 * names as literal types, so code that reads the table can tell them apart.
 */
export const people = [
  ['WATC', watchman, common],
  ['FITT', fitter, common],
  ['SPKR', speaker, common],
  ['IMPS', imp, common],
  ['OVER', overtimer, whole],
  ['COOK', cook, whole],
  ['FORE', foreman, whole],
  ['MECH', mechanic, large],
  ['CHIF', chief, large],
] as const;
