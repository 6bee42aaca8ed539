/**
 * Draws a turning cube in simple perspective on a 2D canvas. Every corner and normal is first
 * turned by two angles that depend on the time alone, so the same number of seconds gives the same
 * picture. Faces turned away from the viewer are left out, and the rest are shaded and projected.
 * As a cube is convex, its visible faces never cover one another and need no sorting by depth.
 */
type Vector = readonly [x: number, y: number, z: number];

const faces: readonly { normal: Vector; corners: readonly Vector[]; colour: readonly [number, number, number] }[] = [
  {
    normal: [0, 0, -1],
    corners: [
      [-1, -1, -1],
      [1, -1, -1],
      [1, 1, -1],
      [-1, 1, -1],
    ],
    colour: [212, 42, 32],
  },
  {
    normal: [0, 0, 1],
    corners: [
      [1, -1, 1],
      [-1, -1, 1],
      [-1, 1, 1],
      [1, 1, 1],
    ],
    colour: [44, 116, 216],
  },
  {
    normal: [-1, 0, 0],
    corners: [
      [-1, -1, 1],
      [-1, -1, -1],
      [-1, 1, -1],
      [-1, 1, 1],
    ],
    colour: [255, 200, 40],
  },
  {
    normal: [1, 0, 0],
    corners: [
      [1, -1, -1],
      [1, -1, 1],
      [1, 1, 1],
      [1, 1, -1],
    ],
    colour: [56, 160, 56],
  },
  {
    normal: [0, -1, 0],
    corners: [
      [-1, -1, 1],
      [1, -1, 1],
      [1, -1, -1],
      [-1, -1, -1],
    ],
    colour: [240, 240, 240],
  },
  {
    normal: [0, 1, 0],
    corners: [
      [-1, 1, -1],
      [1, 1, -1],
      [1, 1, 1],
      [-1, 1, 1],
    ],
    colour: [160, 90, 200],
  },
];

/** Draws the cube as it stands after so many seconds. */
export function drawCube(context: CanvasRenderingContext2D, seconds: number): void {
  const { width, height } = context.canvas;
  const [yaw, pitch] = [seconds * 1.3, seconds * 0.7];
  const turn = ([x, y, z]: Vector): Vector => {
    const [x1, z1] = [x * Math.cos(yaw) - z * Math.sin(yaw), x * Math.sin(yaw) + z * Math.cos(yaw)];
    return [x1, y * Math.cos(pitch) - z1 * Math.sin(pitch), y * Math.sin(pitch) + z1 * Math.cos(pitch)];
  };
  const project = (corner: Vector): [number, number] => {
    const [x, y, z] = turn(corner);
    // The viewer stands 4.6 in front of the centre. At a height of 105, a corner at z = -1 is
    // scaled by about 30.6 and one at z = 1 by about 19.7. No corner is farther than 1.74 from the
    // centre, so the divisor stays positive.
    const scale = (height * 1.05) / (z + 4.6);
    return [width / 2 + x * scale, height / 2 + y * scale];
  };
  const sky = context.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, '#000020');
  sky.addColorStop(1, '#203060');
  context.fillStyle = sky;
  context.fillRect(0, 0, width, height);
  for (const { normal, corners, colour } of faces) {
    const [nx, ny, nz] = turn(normal);
    const [cx, cy, cz] = turn(corners[0]!);
    // The normal is compared with the line from the viewer to a corner. Before turning, the front
    // face gives -1 * 3.6 = -3.6 and is drawn; the back face gives 5.6 and is skipped.
    if (nx * cx + ny * cy + nz * (cz + 4.6) >= 0) continue; // Seen from behind.
    // Light falls from the viewer's side, from above and a little from the right; 0.35 remains in
    // shadow. Facing straight forward gives 0.87, which turns a red part of 212 into 184.
    const light = 0.35 + 0.65 * Math.max(0, -nz * 0.8 - ny * 0.5 + nx * 0.2);
    context.fillStyle = `rgb(${colour.map((part) => Math.round(part * light)).join(' ')})`;
    context.strokeStyle = 'rgba(255,255,255,.35)';
    context.beginPath();
    // After beginPath the first lineTo merely sets the starting point, so no moveTo is needed.
    for (const corner of corners) context.lineTo(...project(corner));
    context.closePath();
    context.fill();
    context.stroke();
  }
}
