/** So close one comes to somebody who stands there, in metres, and so fast past him, in metres a second. */
const arm = 0.8;
const squeeze = 0.5;

/** Nobody walks into people: one stops before them, and squeezes by where a doorway leaves no other way. */
export function giveWay(
  speed: readonly [number, number],
  place: readonly [number, number],
  people: Iterable<readonly [number, number]>,
): [number, number] {
  let [vx, vy] = speed;
  for (const one of people) {
    const [dx, dy] = [place[0] - one[0], place[1] - one[1]];
    const far = Math.hypot(dx, dy);
    if (far > arm || far === 0) continue;
    const leaves = (vx * dx + vy * dy) / far;
    const wanted = Math.max(leaves, leaves < -0.2 ? -squeeze : (arm - far) * 3);
    vx += (dx / far) * (wanted - leaves);
    vy += (dy / far) * (wanted - leaves);
  }
  return [vx, vy];
}
