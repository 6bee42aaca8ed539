/*
 * Builds hair around a head of radius `r`, in the frame of the head. `buildHair` picks a function
 * from `styles`; apart from `none`, each lays a shell over the skull and most add strands, spikes
 * or balls on top. Places are given as yaw and pitch and turned into points by `skinPoint`, so
 * hair follows the shape of the skull. Nothing is random: variety comes from the loop counters,
 * and a style looks the same whenever it is built.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft } from '#lib/gpu/shapes.ts';
import type { Size } from './bones.ts';
import { headPatch, skinPoint } from './face.ts';
import type { HairStyle } from './look.ts';

/**
 * Starts and ends at the back of the head, since yaw 0 is the face.
 */
const whole = [-Math.PI, Math.PI] as const;

/** Hair down to a line that lies at `front` above the face and at `back` in the neck. */
function shell(b: Builder, r: number, colour: Colour, k: number, front: number, back: number, cheek = 0.9): void {
  // The lower edge of the hair at a yaw, eased from front to back over 0.5 radians beyond `cheek`.
  // For `short` it stays at 0.72 up to yaw 0.9, passes 0.185 at 1.15 and is -0.35 from 1.4 on.
  const line = (yaw: number) => {
    const away = Math.abs(yaw);
    const share = Math.max(0, Math.min(1, (away - cheek) / 0.5));
    return front + (back - front) * share * share * (3 - 2 * share);
  };
  headPatch(b, r, k, whole, [line, () => Math.PI / 2], [20, 6], colour);
  // Its thickness at the edge, so that nobody looks under it.
  headPatch(b, r, k - 0.04, whole, [line, (yaw) => line(yaw) + 0.25], [20, 1], shade(colour, 0.7));
}

function strand(
  b: Builder,
  r: number,
  yaw: number,
  pitch: number,
  length: number,
  thick: number,
  colour: Colour,
): void {
  const [x, y, z] = skinPoint(r, yaw, pitch, 1.04);
  // After the turn by yaw, +z points away from the head. The small tilt then swings the tip
  // outwards, so that the strand hangs clear of the neck.
  b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.rotX(-0.12));
  loft(
    b,
    [
      { y: -length, rx: thick * 0.35, cz: length * 0.05 },
      { y: -length * 0.6, rx: thick },
      { y: 0.02, rx: thick * 0.8 },
    ],
    6,
    colour,
  );
  b.pop();
}

function spike(b: Builder, r: number, yaw: number, pitch: number, length: number, thick: number, colour: Colour): void {
  // The root lies just under the skin, which hides the open bottom of the prism.
  const [x, y, z] = skinPoint(r, yaw, pitch, 0.98);
  // Turns +y to point away from the head: straight out at pitch 0, straight up at a quarter turn.
  b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.rotX(Math.PI / 2 - pitch));
  b.prism(5, thick, thick, 0, 0.002, 0.002, length, colour, { capBottom: false, capTop: false, flat: true });
  b.pop();
}

const styles: Record<HairStyle, (b: Builder, r: number, colour: Colour) => void> = {
  none() {},
  short(b, r, colour) {
    shell(b, r, colour, 1.1, 0.72, -0.35);
  },
  mohawk(b, r, colour) {
    shell(b, r, shade(colour, 0.45), 1.03, 0.85, -0.2);
    for (let at = 0; at < 9; at++) {
      const angle = 0.75 + at * 0.26; // From the forehead over the crown into the neck.
      // Pitch ends at the crown, so beyond it the place is counted from the back. The fifth spike
      // has angle 1.79, which becomes yaw π and pitch 1.35.
      const [yaw, pitch] = angle < Math.PI / 2 ? [0, angle] : [Math.PI, Math.PI - angle];
      // The sine makes the crest highest near the crown: 0.75 r at the forehead, about 1.1 r in
      // the middle and 0.67 r at the neck.
      spike(b, r, yaw, pitch, r * (0.75 + 0.35 * Math.sin(at * 0.42)), r * 0.2, at % 2 ? shade(colour, 1.15) : colour);
    }
  },
  spikes(b, r, colour) {
    shell(b, r, colour, 1.07, 0.75, -0.3);
    for (let row = 0; row < 3; row++) {
      for (let at = 0; at < 9; at++) {
        const yaw = ((at + row * 0.5) / 9) * 2 * Math.PI;
        // Spikes above the face start higher, to keep the forehead free. In the last row that
        // gives 1.52, which the limit below holds at 1.5, just short of the crown.
        const pitch = 0.55 + row * 0.36 + (Math.cos(yaw) > 0.4 ? 0.25 : 0);
        spike(b, r, yaw, Math.min(1.5, pitch), r * 0.5, r * 0.17, (at + row) % 2 ? shade(colour, 1.2) : colour);
      }
    }
  },
  curls(b, r, colour) {
    shell(b, r, colour, 1.08, 0.7, -0.4);
    for (let row = 0; row < 5; row++) {
      // Fewer curls towards the crown, where the rings get smaller.
      const count = [12, 13, 11, 8, 3][row]!;
      for (let at = 0; at < count; at++) {
        const yaw = ((at + (row % 2) * 0.5) / count) * 2 * Math.PI;
        const pitch = -0.25 + row * 0.4;
        // Keeps the face open: the three lower rows, up to pitch 0.55, have no curls within about
        // 1.2 radians of the front.
        if (Math.cos(yaw) > 0.35 && pitch < 0.6) continue;
        const [x, y, z] = skinPoint(r, yaw, pitch, 1.18);
        b.at(x, y, z, () =>
          b.ellipsoid(r * 0.3, r * 0.29, r * 0.3, 6, 4, (at + row) % 2 ? shade(colour, 1.18) : colour),
        );
      }
    }
  },
  bob(b, r, colour) {
    shell(b, r, colour, 1.12, 0.52, -0.95, 0.85);
    for (const side of [-1, 1]) strand(b, r, 1.05 * side, 0.25, r * 1.25, r * 0.2, shade(colour, 0.92));
  },
  long(b, r, colour) {
    shell(b, r, colour, 1.11, 0.62, -0.8, 0.85);
    for (let at = -5; at <= 5; at++) {
      // Fans out to 1.8 radians either side of the back. The middle strand is 2.6 r long, the
      // outermost 1.9 r.
      const yaw = Math.PI + at * 0.36;
      strand(b, r, yaw, -0.05, r * (2.6 - Math.abs(at) * 0.14), r * 0.25, at % 2 ? shade(colour, 0.9) : colour);
    }
  },
  dreads(b, r, colour) {
    shell(b, r, colour, 1.08, 0.74, -0.4);
    for (let row = 0; row < 2; row++) {
      for (let at = -7; at <= 7; at++) {
        const yaw = Math.PI + at * 0.29 + row * 0.14;
        // The remainder keeps the sign of `at`, so it runs from -4 to 4 and lengths from 1.42 r to
        // 2.38 r.
        const length = r * (1.9 + ((at * 7 + row * 3) % 5) * 0.12);
        strand(b, r, yaw, 0.35 - row * 0.4, length, r * 0.11, (at + row) % 3 ? colour : shade(colour, 1.5));
      }
    }
  },
  bun(b, r, colour) {
    shell(b, r, colour, 1.08, 0.66, -0.45);
    b.at(0, 1.15 * r, -0.42 * r, () => b.ellipsoid(r * 0.42, r * 0.4, r * 0.42, 12, 8, shade(colour, 1.08)));
  },
  ponytail(b, r, colour) {
    shell(b, r, colour, 1.08, 0.64, -0.4);
    // The frame sits behind the head, and its tilt leads the tail away from the neck.
    b.push(M4.translate(0, 0.55 * r, -1.05 * r), M4.rotX(0.5));
    b.ellipsoid(r * 0.16, r * 0.14, r * 0.16, 8, 6, 0xd8443a);
    loft(
      b,
      [
        { y: -2.1 * r, rx: 0.03 * r, cz: -0.1 * r },
        { y: -1.2 * r, rx: 0.24 * r, cz: -0.22 * r },
        { y: -0.4 * r, rx: 0.22 * r, cz: -0.2 * r },
        { y: 0, rx: 0.1 * r },
      ],
      9,
      colour,
    );
    b.pop();
  },
};

/**
 * Uses `headR` without `headScale`, which `solve` already puts into the head's matrix.
 */
export function buildHair(b: Builder, style: HairStyle, colour: Colour, d: Size): void {
  styles[style](b, d.headR, colour);
}
