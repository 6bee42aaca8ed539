/*
 * Paints thin, glowing and drifting things into a picture that already has its colours and depths.
 * World points are projected to the screen, and pixels are mostly tested against the stored depth
 * and then mixed with what is there. Nothing in these functions writes a depth, so the order of
 * the calls decides what covers what. Movement comes from the time and from hashed numbers instead
 * of stored state, so the same moment gives the same picture. `weave` rounds the colours of the
 * whole picture and belongs after all that blends into it.
 */
import { hash01 } from '../land/maths.ts';
import type { AnomalyPose, Flash, ParticlePose, Tracer, Vec } from '../types.ts';
import { blue, green, type Renderer, red, SHOWS } from './renderer.ts';
import { skyTextures } from './sky-textures.ts';

/**
 * Caps at 255 but not at 0, so callers must not hand in negative parts.
 */
const pack = (r: number, g: number, b: number): number =>
  (0xff000000 | (Math.min(255, b) << 16) | (Math.min(255, g) << 8) | Math.min(255, r)) >>> 0;

/** Wires and ropes: too thin for triangles, so that each pixel is darkened by the share that they cover. */
export function drawWires(r: Renderer, wires: readonly number[], light: Vec): void {
  const pieces = 9;
  // Seven numbers for each wire: three for either end, then how far it sags.
  for (let at = 0; at < wires.length; at += 7) {
    const middleX = (wires[at]! + wires[at + 3]!) / 2 - r.cx;
    const middleY = (wires[at + 1]! + wires[at + 4]!) / 2 - r.cy;
    // Judged by the middle of the wire: farther than about 173 metres, or more than 40 behind the
    // eye, it is left out.
    if (middleX * middleX + middleY * middleY > 30_000 || middleX * r.fx + middleY * r.fy < -40) continue;
    const point = (k: number) => {
      const share = k / pieces;
      // A parabola that is 0 at both ends and reaches the full sag in the middle; a ninth of the
      // way along it is 0.4 of that.
      const hang = wires[at + 6]! * 4 * share * (1 - share);
      const [x, y, z] = [0, 1, 2].map(
        (axis) => wires[at + axis]! + (wires[at + 3 + axis]! - wires[at + axis]!) * share,
      );
      return r.project(x!, y!, z! - hang);
    };
    let from = point(0);
    for (let k = 1; k <= pieces; k++) {
      const to = point(k);
      // A piece is drawn only if both its ends can be projected. The end is handed on even when it
      // cannot, so the next piece does not bridge the gap.
      if (from && to) thread(r, from, to, light);
      from = to;
    }
  }
}

interface Spot {
  sx: number;
  sy: number;
  z: number;
}

function thread(r: Renderer, from: Spot, to: Spot, light: Vec): void {
  const { W, H, fb, zb, fogTab } = r;
  const [dx, dy] = [to.sx - from.sx, to.sy - from.sy];
  const length = Math.ceil(Math.max(Math.abs(dx), Math.abs(dy)));
  // An end close to the eye lands very far out on the screen; such a line is dropped instead of
  // being walked pixel by pixel.
  if (length > 2 * r.whole || length === 0) return;
  const tone = 44 * light[1];
  // Stops before the last point, which is the first one of the next piece and would otherwise be
  // darkened twice.
  for (let k = 0; k < length; k++) {
    const share = k / length;
    const x = Math.round(from.sx + dx * share);
    const y = Math.round(from.sy + dy * share);
    if (x < 0 || y < 0 || x >= W || y >= H) continue;
    const z = from.z + (to.z - from.z) * share;
    const pixel = y * W + x;
    if (zb[pixel]! < z) continue;
    // The share of a pixel that a wire of 0.07 metres fills, less the fog before it. With a focal
    // length of 500 it is 0.5 at 70 metres.
    const cover = Math.min(0.85, (0.07 * r.focal) / z) * (1 - fogTab[Math.min(2047, (z * 4) | 0)]!);
    const word = fb[pixel]!;
    const mixed = (own: number) => own + (tone - own) * cover;
    fb[pixel] = pack(mixed(word & 255), mixed((word >>> 8) & 255), mixed((word >>> 16) & 255));
  }
}

/** A line of light between two points of the world: a bright core within a wider shine. Widths in metres. */
export function glowLine(
  r: Renderer,
  [x0, y0, z0]: Vec,
  [x1, y1, z1]: Vec,
  core: Vec,
  halo: Vec,
  coreWidth: number,
  haloWidth: number,
  strength: number,
): void {
  const from = r.project(x0, y0, z0);
  const to = r.project(x1, y1, z1);
  if (!from || !to) return;
  const length = Math.hypot(to.sx - from.sx, to.sy - from.sy);
  // One glow for every 1.5 pixels makes the row look like a line, and the cap of 240 bounds the
  // work for a line close by.
  const pieces = Math.min(240, Math.max(1, Math.ceil(length / 1.5)));
  for (let k = 0; k <= pieces; k++) {
    const share = k / pieces;
    // Depth runs evenly in its inverse.
    const z = 1 / (1 / from.z + (1 / to.z - 1 / from.z) * share);
    // The screen place runs evenly while the depth does not: halfway between depths 2 and 10 the
    // depth is 3.3, not 6.
    const [x, y] = [from.sx + (to.sx - from.sx) * share, from.sy + (to.sy - from.sy) * share];
    const perMetre = r.focal / z;
    // The shine comes first so that the core lies on top of it. Both have a least width in pixels,
    // which keeps a distant line from vanishing.
    r.glow(
      x,
      y,
      z - 0.05,
      Math.max(1.1, haloWidth * perMetre),
      pack(...(halo as [number, number, number])),
      strength * 0.35,
    );
    r.glow(x, y, z - 0.05, Math.max(0.8, coreWidth * perMetre), pack(...(core as [number, number, number])), strength);
  }
}

/** The bright piece of a bullet's way, seven metres long, runs from the muzzle to where it ends. */
export function drawTracer(r: Renderer, tracer: Tracer): void {
  const { ax, ay, az, bx, by, bz, t, life = 0.06, core = [255, 236, 190], halo = [255, 150, 60] } = tracer;
  // The time t counts down, so p runs from 0 at the shot to 1 at the end of its life.
  const p = Math.min(1, Math.max(0, 1 - t / life));
  const [dx, dy, dz] = [bx - ax, by - ay, bz - az];
  const length = Math.hypot(dx, dy, dz);
  if (length < 0.2) return;
  // Over 70 metres the piece is a tenth of the way. At half its life the head is at 0.55 and the
  // tail at 0.45, which is from 31.5 to 38.5 metres; a way shorter than 7 metres is lit from the
  // muzzle on.
  const piece = Math.min(1, 7 / length);
  const head = Math.min(1, p * (1 + piece));
  const tail = Math.max(0, head - piece);
  const at = (share: number): Vec => [ax + dx * share, ay + dy * share, az + dz * share];
  glowLine(r, at(tail), at(head), core, halo, 0.018, 0.05, 0.95);
}

interface FlashOptions {
  z: number;
  dirX: number;
  dirY: number;
  stretch: number;
}

/** The star of a muzzle, drawn out along the barrel. */
export function drawFlash(
  r: Renderer,
  sx: number,
  sy: number,
  size: number,
  seed: number,
  options: FlashOptions,
): void {
  const { z, dirX, dirY, stretch } = options;
  r.glow(sx, sy, z, size * 2.6, 0xff3c8cff, 0.7);
  // Two glows behind the middle and three ahead, shrinking outwards, so the flame reaches farther
  // along the barrel than back.
  for (let k = -2; k <= 3; k++) {
    const along = k * size * 0.32 * stretch;
    r.glow(sx + dirX * along, sy + dirY * along, z, size * (1 - Math.abs(k) * 0.17), 0xffa0e0ff, 0.9);
  }
  for (let ray = 0; ray < 5; ray++) {
    // The seed alone fixes the angles and lengths of the five rays, so a new seed gives a new
    // star.
    const angle = hash01(seed, ray, 3) * 2 * Math.PI;
    const long = size * (0.7 + hash01(seed, ray, 4));
    for (let k = 1; k <= 4; k++) {
      r.glow(
        sx + (Math.cos(angle) * long * k) / 4,
        sy + (Math.sin(angle) * long * k) / 4,
        z,
        size * 0.24 * (1.3 - k / 4),
        0xff78c8ff,
        0.7,
      );
    }
  }
}

/** Somebody else fires: seen from 0.7 metres before him, as high as his chest. */
export function drawFlashes(r: Renderer, flashes: readonly Flash[], frame: number): void {
  flashes.forEach(({ x, y, z, yaw }, k) => {
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    const at = r.project(x + 0.7 * c, y + 0.7 * s, z + 1.2);
    if (!at || at.z > r.far) return;
    const size = Math.max(1.5, (0.32 * r.focal) / at.z);
    // A second point half a metre farther along the aim shows which way the barrel runs on the
    // screen. If it falls on nearly the same spot, the weapon points at or away from the eye and
    // the flash stays round.
    const next = r.project(x + 1.2 * c, y + 1.2 * s, z + 1.2);
    let [ux, uy, stretch] = [1, 0, 1];
    const long = next ? Math.hypot(next.sx - at.sx, next.sy - at.sy) : 0;
    if (next && long > 0.01) {
      [ux, uy] = [(next.sx - at.sx) / long, (next.sy - at.sy) / long];
      // With a size of 10 pixels and 8 pixels between the points, the stretch is 1 + 12 / 10 =
      // 2.2.
      stretch = Math.min(2.6, Math.max(1, 1 + (1.5 * long) / size));
    }
    const shift = size * 0.3 * (stretch - 1);
    // The frame number makes the star flicker, and the place in the list keeps two shooters from
    // showing the same one. It is set 0.3 nearer so that what is close to the muzzle does not hide
    // it.
    drawFlash(r, at.sx + ux * shift, at.sy + uy * shift, size, (frame * 7 + k * 13) & 1023, {
      z: at.z - 0.3,
      dirX: ux,
      dirY: uy,
      stretch,
    });
  });
}

export function drawParticles(r: Renderer, particles: readonly ParticlePose[], light: Vec): void {
  const { W, H, fb, zb } = r;
  for (const each of particles) {
    const at = r.project(each.x, each.y, each.z);
    if (!at || at.z > r.far) continue;
    const radius = Math.max(0.7, (each.size * r.focal) / at.z);
    // A particle stays at full strength until 0.4 of its life is left, then fades evenly.
    const fade = Math.min(1, each.life * 2.5);
    if (each.isGlow) {
      r.glow(at.sx, at.sy, at.z - 0.1, radius * 1.6, each.color, fade);
      continue;
    }
    // Glowing particles have gone their own way above; the rest take on the light of the day.
    const [cr, cg, cb] = [red(each.color) * light[0], green(each.color) * light[1], blue(each.color) * light[2]];
    // Anything larger than 0.15 is a soft puff that lets the ground through; smaller pieces are
    // nearly solid.
    const cover = each.size > 0.15 ? 0.38 * fade : 0.95;
    for (let y = Math.max(0, Math.floor(at.sy - radius)); y <= Math.min(H - 1, at.sy + radius); y++) {
      for (let x = Math.max(0, Math.floor(at.sx - radius)); x <= Math.min(W - 1, at.sx + radius); x++) {
        const pixel = y * W + x;
        if (zb[pixel]! < at.z) continue;
        const away = Math.hypot(x + 0.5 - at.sx, y + 0.5 - at.sy) / radius;
        // A radius of one pixel or less keeps its whole box, or a tiny particle could fall between
        // the pixel centres and be lost.
        if (away > 1 && radius > 1) continue;
        const k = each.size > 0.15 ? cover * (1 - away * away) : cover;
        const word = fb[pixel]!;
        const mixed = (own: number, add: number) => own + (add - own) * k;
        fb[pixel] = pack(mixed(word & 255, cr), mixed((word >>> 8) & 255, cg), mixed((word >>> 16) & 255, cb));
      }
    }
  }
}

/** A soft shadow under feet. */
export function shadeGround(r: Renderer, x: number, y: number, z: number, radius: number, strength: number): void {
  const at = r.project(x, y, z);
  if (!at || at.z > 45) return;
  const { W, H, fb, zb, shows, halfW, halfH, focal, sinP, cosP, cx, cy, rx, ry, fx, fy } = r;
  const wide = (radius * focal) / at.z;
  // The disc looks flatter the lower the eye is over it: from 1.7 metres above, at a depth of 10,
  // it is 0.29 as high as wide, plus a pixel to spare.
  const high = wide * Math.min(1, 0.12 + Math.abs(z - r.cz) / at.z) + 1;
  for (let py = Math.max(0, Math.floor(at.sy - high)); py <= Math.min(H - 1, at.sy + high); py++) {
    const b = (halfH - py - 0.5) / focal;
    const forward = cosP - b * sinP;
    for (let px = Math.max(0, Math.floor(at.sx - wide)); px <= Math.min(W - 1, at.sx + wide); px++) {
      const pixel = py * W + px;
      const show = shows[pixel]!;
      // Feet and figures must not be darkened by the shadow under them, and the sky has no ground.
      if (show === SHOWS.figure || show === SHOWS.sky || show === SHOWS.shining) continue;
      const a = (px + 0.5 - halfW) / focal;
      const t = zb[pixel]!;
      // Finds the place in the world from the pixel's depth and measures only across the land, so
      // the shadow follows slopes and steps.
      const away = Math.hypot(cx + t * (fx * forward + a * rx) - x, cy + t * (fy * forward + a * ry) - y) / radius;
      if (away >= 1) continue;
      const k = 1 - strength * (1 - away * away);
      const word = fb[pixel]!;
      fb[pixel] = pack((word & 255) * k, ((word >>> 8) & 255) * k, ((word >>> 16) & 255) * k);
    }
  }
}

/** Flames that lick upwards, with sparks. */
export function drawFire(r: Renderer, x: number, y: number, z: number, seconds: number, size = 1): void {
  const at = r.project(x, y, z);
  if (!at || at.z > r.far * 0.9) return;
  // The size goes into the scale, so height, sway and thickness of the flames grow together.
  const perMetre = (r.focal / at.z) * size;
  for (let k = 0; k < 15; k++) {
    // Each tongue has its own pace and starting point and begins again at the bottom when its age
    // passes 1.
    const age = (seconds * (1.1 + 0.5 * hash01(k, 1, 7)) + hash01(k, 2, 7)) % 1;
    const sway =
      Math.sin(seconds * 7 + k * 1.9) * 0.1 * age +
      (hash01(k, Math.floor(seconds * 1.1 + hash01(k, 2, 7)), 8) - 0.5) * 0.34 * (1 - age);
    const radius = (0.2 * (1 - age) + 0.04) * perMetre;
    // Yellow at the root, then orange, then red; the lowest byte of the word is red.
    const color = age < 0.3 ? 0xff6cd0ff : age < 0.65 ? 0xff2c8cff : 0xff1440d0;
    r.glow(
      at.sx + sway * perMetre,
      at.sy - (0.05 + age * 0.75) * perMetre,
      at.z - 0.35,
      Math.max(1, radius),
      color,
      0.9 * (1 - age * 0.7),
    );
  }
  // Sparks rise from 0.5 to 2.2 metres, far above the flames, and stay one pixel in radius at any
  // distance.
  for (let k = 0; k < 5; k++) {
    const age = (seconds * 0.6 + hash01(k, 5, 7)) % 1;
    r.glow(
      at.sx + Math.sin(seconds * 3 + k * 2.4) * 0.25 * age * perMetre,
      at.sy - (0.5 + age * 1.7) * perMetre,
      at.z - 0.3,
      1,
      0xff50a8ff,
      1 - age,
    );
  }
}

/** The air over an anomaly bends what is seen through it. */
function bend(r: Renderer, sx: number, sy: number, z: number, radius: number, strength: number, seconds: number): void {
  const { W, H, fb, zb } = r;
  const [x0, x1] = [Math.max(0, Math.floor(sx - radius)), Math.min(W - 1, Math.ceil(sx + radius))];
  const [y0, y1] = [Math.max(0, Math.floor(sy - radius)), Math.min(H - 1, Math.ceil(sy + radius))];
  const width = x1 - x0 + 1;
  if (width <= 0 || y1 < y0) return;
  // The colours are read from a copy, since pixels already moved would otherwise be moved again by
  // those after them.
  const copy = new Uint32Array(width * (y1 - y0 + 1));
  for (let y = y0; y <= y1; y++) copy.set(fb.subarray(y * W + x0, y * W + x1 + 1), (y - y0) * width);
  for (let y = y0; y <= y1; y++) {
    for (let x = x0; x <= x1; x++) {
      const at = y * W + x;
      // What stands nearer than the anomaly is not bent.
      if (zb[at]! < z) continue;
      const [dx, dy] = [(x + 0.5 - sx) / radius, (y + 0.5 - sy) / radius];
      const away = dx * dx + dy * dy;
      if (away >= 1) continue;
      // The pull is strongest in the middle and 0 at the rim, so no edge shows, and the sine sends
      // rings through it. A positive strength fetches colours from nearer the middle and so
      // enlarges what is seen; a negative one draws it together.
      const pull = (1 - away) * strength * (0.75 + 0.35 * Math.sin(away * 14 - seconds * 7));
      // Stays within the copied part of the picture.
      const fromX = Math.min(x1, Math.max(x0, Math.round(x - dx * pull * radius)));
      const fromY = Math.min(y1, Math.max(y0, Math.round(y - dy * pull * radius)));
      fb[at] = copy[(fromY - y0) * width + fromX - x0]!;
    }
  }
}

export function drawAnomaly(r: Renderer, { look, x, y, z, isActive, t }: AnomalyPose, seconds: number): void {
  const at = r.project(x, y, z + 0.6);
  if (!at || at.z > Math.min(r.far, 130)) return;
  const perMetre = r.focal / at.z;
  // Taken from the place, so the pattern of motes stays with its anomaly and differs from one to
  // the next.
  const seed = Math.floor(x * 13 + y * 7);
  // A discharge starts at 1 and has died down after 1.25 on its clock; at rest it is 0.
  const burst = isActive ? Math.max(0, 1 - t * 0.8) : 0;
  // Motes that circle and rise around the anomaly. Their strength follows half a sine over their
  // age, so they are invisible at the moment when they jump back to the ground.
  const air = (
    color: number,
    count: number,
    wide: number,
    high: number,
    size: number,
    strength: number,
    speed: number,
  ) => {
    for (let k = 0; k < count; k++) {
      const age = (seconds * speed * (0.6 + 0.8 * hash01(seed, k, 1)) + hash01(seed, k, 2)) % 1;
      const angle = hash01(seed, k, 3) * 6.283 + seconds * speed;
      const [px, py] = [
        x + Math.cos(angle) * wide * hash01(seed, k, 4),
        y + Math.sin(angle) * wide * hash01(seed, k, 4),
      ];
      const spot = r.project(px, py, z + age * high);
      if (spot)
        r.glow(
          spot.sx,
          spot.sy,
          spot.z - 0.1,
          Math.max(0.9, size * perMetre),
          color,
          strength * Math.sin(age * Math.PI),
        );
    }
  };
  switch (look) {
    case 'fire':
      // The air is bent before the motes are painted, so that they are not bent with it.
      bend(r, at.sx, at.sy, at.z, perMetre * 1.1, 0.16, seconds);
      air(0xff2858c0, 7, 0.7, 0.8, 0.05, 0.5, 0.5);
      if (burst)
        for (const angle of [0, 2.1, 4.2])
          drawFire(r, x + Math.cos(angle) * 0.5, y + Math.sin(angle) * 0.5, z, seconds, 2.6 * burst + 0.6);
      break;
    case 'electric': {
      air(0xffffc878, 9, 1, 1.1, 0.035, 0.9, 1.4);
      // Eight arcs while it discharges; at rest a single one, and only now and then when the slow
      // sine passes 0.7.
      const sparks = isActive ? 8 : Math.sin(seconds * 5 + seed) > 0.7 ? 1 : 0;
      for (let k = 0; k < sparks; k++) {
        // Direction and kinks change 18 times a second and hold still in between, so the arcs jump
        // rather than slide.
        const turn = hash01(seed + k, Math.floor(seconds * 18), 5) * 6.283;
        let from: Vec = [x, y, z + 0.3];
        for (let piece = 1; piece <= 5; piece++) {
          const wild = (salt: number) => (hash01(k * 7 + piece, Math.floor(seconds * 18), salt) - 0.5) * 0.5;
          const to: Vec = [
            x + Math.cos(turn) * piece * 0.3 + wild(1),
            y + Math.sin(turn) * piece * 0.3 + wild(2),
            z + 0.3 + wild(3) + 0.1 * piece,
          ];
          glowLine(r, from, to, [220, 235, 255], [90, 130, 255], 0.012, 0.09, 0.8);
          from = to;
        }
      }
      break;
    }
    case 'gravity':
      // A discharge widens the lens from 1.2 to 2.2 metres and nearly triples its strength.
      bend(r, at.sx, at.sy, at.z, perMetre * (1.2 + burst), 0.28 + 0.5 * burst, seconds);
      air(0xff5c6c78, 8, 1.2, 0.9, 0.03, 0.4, 0.35);
      break;
    case 'spring':
      // The negative strength draws the picture together, against the enlarging pull of the
      // others.
      bend(r, at.sx, at.sy, at.z, perMetre * (0.8 + 1.4 * burst), -0.2 - 0.5 * burst, seconds);
      air(0xff78a098, 6, 0.8, 1.6 + 2 * burst, 0.035, 0.5, 0.9);
      break;
    case 'acid':
      air(0xff28c068, 12, 1.1, 0.5, 0.07, 0.5, 0.55);
      if (burst) air(0xff40ff90, 14, 1.6, 1.4, 0.12, 0.8 * burst, 1.4);
      break;
    case 'frost':
      bend(r, at.sx, at.sy, at.z, perMetre, 0.1, seconds * 0.4);
      air(0xffffe8c8, 16, 1.2, 1.5, 0.022, 0.8, 0.25);
      break;
    case 'whisper':
      air(0xffd06c9c, 8, 1.3, 1.4, 0.05, 0.35 + 0.5 * burst, 0.3);
      // Comes after the motes here, so they waver along with the background.
      bend(r, at.sx, at.sy, at.z, perMetre * 1.4, 0.08 + 0.2 * burst, seconds * 0.7);
  }
}

/** Threads of rain in two depths; the nearer ones are longer. */
export function drawRain(r: Renderer, seconds: number, rain: number, wind: number, light: Vec, yaw: number): void {
  const { W, H, fb, zb, rayLen, shows } = r;
  const { streaks } = skyTextures();
  const tone = Math.min(1.1, 0.3 + light[1]);
  const [lr, lg, lb] = [120 * tone, 128 * tone, 138 * tone];
  const layers = [
    { scale: 0.62, speed: 470, cut: 0.74, near: 3, shift: 0 },
    { scale: 1.25, speed: 400, cut: 0.8, near: 9, shift: 61 },
  ];
  const slant = wind * 0.22;
  // Ties the threads to the direction of view, so that they slide past when the head turns.
  const turn = yaw * 240 + r.left;
  for (const { scale, speed, cut, near, shift } of layers) {
    // More rain lowers the bar that a texel must pass, which lets more threads through: for the
    // first layer from 0.74 down to 0.4.
    const least = cut - 0.34 * rain;
    const fall = seconds * speed * scale;
    for (let y = 0; y < H; y++) {
      // The texture repeats every 128 texels both ways. The large number keeps the sum positive,
      // because the cut towards 0 would make the row around 0 twice as high.
      const row = ((y * scale * 0.42 - fall * 0.42 + shift + 1e6) & 127) * 128;
      const lean = y * slant + turn;
      for (let x = 0; x < W; x++) {
        const drop = streaks[row + (((x + lean) * scale + shift + 1e6) & 127)]!;
        if (drop < least) continue;
        const at = y * W + x;
        // A layer falls at its own distance, so a nearer surface hides it, and rooms stay dry.
        if (zb[at]! * rayLen[at]! < near || shows[at] === SHOWS.indoor) continue;
        const k = Math.min(0.42, (drop - least) * 0.7) * (0.5 + 0.5 * rain);
        const word = fb[at]!;
        const mixed = (own: number, add: number) => own + (add - own) * k;
        fb[at] = pack(mixed(word & 255, lr), mixed((word >>> 8) & 255, lg), mixed((word >>> 16) & 255, lb));
      }
    }
  }
}

/** Crows over the land by day, as two strokes each; they turn in wide rounds and let the wind carry them. */
export function drawBirds(r: Renderer, seconds: number, light: Vec): void {
  const { W, H, fb, shows } = r;
  for (let bird = 0; bird < 14; bird++) {
    // Three flocks of five, five and four birds.
    const flock = Math.floor(bird / 5);
    const [homeX, homeY] = [160 + flock * 350, 640 + Math.sin(flock * 2.3) * 240];
    const turn = seconds * (0.09 + 0.02 * (bird % 4)) + bird * 1.3;
    const wide = 46 + 13 * (bird % 5);
    const [x, y] = [homeX + Math.cos(turn) * wide, homeY + Math.sin(turn * 0.9) * wide];
    // Between 29 and 48 metres high.
    const at = r.project(x, y, 34 + 5 * Math.sin(seconds * 0.3 + bird) + 3 * (bird % 4));
    if (!at || at.z > 420) continue;
    const size = Math.max(1.4, (0.75 * r.focal) / at.z);
    const glides = Math.sin(seconds * 0.7 + bird * 2) > 0.2;
    // A gliding bird holds its wings slightly raised; otherwise they beat through both sides of
    // level.
    const lift = (glides ? 0.25 : Math.sin(seconds * 9 + bird)) * size * 0.7;
    const tone = 40 * light[1];
    for (let k = -Math.ceil(size); k <= size; k++) {
      const px = Math.round(at.sx + k);
      const py = Math.round(at.sy - (Math.abs(k) / size) * lift);
      // Drawing on sky pixels only replaces the depth test: trees and houses hide the birds.
      if (px < 0 || py < 0 || px >= W || py >= H || shows[py * W + px] !== SHOWS.sky) continue;
      fb[py * W + px] = pack(tone, tone, tone);
    }
  }
}

/** Leaves that the wind has taken, in woods and a little beyond. */
export function drawLeaves(r: Renderer, seconds: number, wind: number, light: Vec, woods: number): void {
  // Grows with woods and wind, up to 36 leaves when both are 1; away from woods there are none.
  const count = Math.round(26 * woods * (0.4 + wind));
  for (let leaf = 0; leaf < count; leaf++) {
    const age = (seconds * (0.1 + 0.05 * hash01(leaf, 1, 9)) + hash01(leaf, 2, 9)) % 1;
    // Counts the falls of this leaf with the same sum that gives its age. It changes just when the
    // age starts again, so the leaf takes a new place only at the top and never in flight.
    const round = Math.floor(seconds * (0.1 + 0.05 * hash01(leaf, 1, 9)) + hash01(leaf, 2, 9));
    const [ahead, aside] = [2 + 13 * hash01(leaf, round, 10), (hash01(leaf, round, 11) - 0.5) * 16];
    const drift = age * (1 + 6 * wind) + Math.sin(seconds * 2.3 + leaf) * 0.35;
    // Places are laid out around the eye and move with it, so a few leaves are enough wherever the
    // hero goes.
    const x = r.cx + r.fx * ahead + r.rx * (aside + drift);
    const y = r.cy + r.fy * ahead + r.ry * (aside + drift);
    // Falls from 4.5 metres above the eye to 1.5 below it.
    const at = r.project(x, y, r.cz + 4.5 - age * 6);
    if (!at) continue;
    const size = Math.max(1, Math.min(3, (0.05 * r.focal) / at.z));
    const flip = 0.65 + 0.35 * Math.sin(seconds * 8 + leaf * 3);
    const color = pack(196 * light[0] * flip, (110 + 50 * hash01(leaf, 3, 9)) * light[1] * flip, 46 * light[2] * flip);
    for (let dy = 0; dy < size; dy++) {
      for (let dx = 0; dx < size; dx++) {
        const [px, py] = [Math.round(at.sx) + dx, Math.round(at.sy) + dy];
        if (px < 0 || py < 0 || px >= r.W || py >= r.H || r.zb[py * r.W + px]! < at.z) continue;
        r.fb[py * r.W + px] = color;
      }
    }
  }
}

/**
 * The 4 by 4 Bayer matrix, with each threshold from 0 to 15 once.
 */
const pattern = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

/** As if the screen knew only sixty-five thousand colours: what lies between two is woven out of both. */
export function weave(r: Renderer): void {
  const { W, H, fb } = r;
  for (let y = 0; y < H; y++) {
    for (let x = 0, at = y * W; x < W; x++, at++) {
      const d = pattern[((y & 3) << 2) | (x & 3)]!;
      const word = fb[at]!;
      // The added part spans just what the mask below cuts off: up to 7 for red and blue, up to 3
      // for green. A red of 100 becomes 96 in half of the pixels and 104 in the other half, which
      // looks like 100 from afar.
      let red = (word & 255) + (d >> 1);
      let green = ((word >>> 8) & 255) + (d >> 2);
      let blue = ((word >>> 16) & 255) + (d >> 1);
      // Without the caps a bright channel would run over into the next one.
      if (red > 255) red = 255;
      if (green > 255) green = 255;
      if (blue > 255) blue = 255;
      fb[at] = (0xff000000 | ((blue & 248) << 16) | ((green & 252) << 8) | (red & 248)) >>> 0;
    }
  }
}
