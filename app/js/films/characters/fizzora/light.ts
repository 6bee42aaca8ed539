/*
 * Picks the renderer's light for one scene. The scene's env, or else its tod, selects a fixed
 * preset; the other light settings are then copied with point lights added, and sunset also gets
 * its own sun direction. Presets are shared objects, so callers must treat the result as
 * read-only.
 */
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import type { Light, Scene } from './scene.ts';
import { SUN_TO_FRONT } from './second.ts';

type Triple = readonly [number, number, number];
const preset = (
  sunColor: Triple,
  ambTop: Triple,
  ambBottom: Triple,
  fogColor: Triple,
  fogNear = 22,
  fogFar = 120,
): Lighting => ({
  sunDir: [-0.42, -0.78, -0.5],
  sunColor,
  ambTop,
  ambBottom,
  fogColor,
  fogNear,
  fogFar,
  clear: fogColor,
});

const presets: Record<Light, Lighting> = {
  day: preset([0.78, 0.74, 0.64], [0.54, 0.57, 0.62], [0.5, 0.48, 0.43], [0.8, 0.9, 0.96]),
  white: preset([0.55, 0.52, 0.48], [0.72, 0.72, 0.74], [0.62, 0.58, 0.58], [1, 1, 1], 60, 200),
  hall: preset([0.5, 0.46, 0.36], [0.58, 0.56, 0.52], [0.44, 0.4, 0.36], [0.5, 0.46, 0.4]),
  purple: preset([0.66, 0.4, 0.56], [0.5, 0.38, 0.62], [0.4, 0.28, 0.42], [0.66, 0.42, 0.64]),
  night: preset([0.3, 0.38, 0.62], [0.3, 0.36, 0.58], [0.2, 0.22, 0.36], [0.14, 0.2, 0.4]),
  sunset: preset([1, 0.6, 0.34], [0.64, 0.5, 0.52], [0.54, 0.4, 0.38], [0.96, 0.64, 0.46]),
};

/** Fires light up whoever stands beside them; the evening sun shines from where it is seen. */
export function lightOf(st: Scene): Lighting {
  const env = st.env ?? st.tod;
  const light = presets[env];
  // These three return the preset itself, so flames in such a scene give no light.
  if (env === 'day' || env === 'white' || env === 'hall') return light;
  // At most four flames count, five points with the lamp. For size 1, k flickers between 0.27 and
  // 0.378, and i * 2 keeps neighbours out of step.
  const points = st.flames.slice(0, 4).map(([x = 0, y = 0, z = 0, size = 1], i) => ({
    pos: [x, y + 0.6 * size, z],
    color: [1, 0.55, 0.2],
    k: 0.36 * size * (0.9 + 0.15 * Math.sin(st.t * 17 + i * 2)),
    fall: 1,
    radius: 5,
  }));
  // Whoever films has a lamp, or faces against the sun would be black.
  const lamp = { pos: V3.add(st.camera.eye, [0.5, 0.7, 0]), color: [1, 0.86, 0.74], k: 0.42, fall: 0.06, radius: 9 };
  if (env !== 'sunset') return { ...light, points: [lamp, ...points] };
  // With skySpin at SUN_TO_FRONT + 0.5 the angle is -0.5, whatever the constant is.
  const angle = SUN_TO_FRONT - (st.skySpin ?? 0);
  const from: V = [Math.sin(angle), 0.42, -Math.cos(angle)];
  // sunDir is the way the light travels, hence the minus.
  return { ...light, sunDir: V3.mul(from, -1), points: [lamp, ...points] };
}
