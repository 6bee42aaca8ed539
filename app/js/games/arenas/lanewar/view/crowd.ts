/** Somebody who stands in the world; `gives` is how readily he steps aside, 0 for never. */
export interface Figure {
  id: number;
  x: number;
  y: number;
  /** How much ground he is drawn on, from his middle. */
  room: number;
  gives: number;
}
/** How far beside his true place each is drawn, in the world's measure. */
export type Asides = ReadonlyMap<number, readonly [x: number, y: number]>;

/** Against one who pushes, how strongly everybody wants to be where he really is. */
const home = 0.1;
const farthest = 200;
const eagerness = 9;
/** In a second, however hard the push. */
const fastest = 450;

/** Those who fight in one place are drawn beside each other: a little further apart with each frame, until they rest. */
export function partCrowd(figures: readonly Figure[], before: Asides, seconds: number): Asides {
  const places = figures.map(({ id, x, y, room, gives }) => {
    const [ax, ay] = (gives > 0 && before.get(id)) || [0, 0];
    // A hair's breadth to a side of his own, for those who stand on the very same point.
    const [hairX, hairY] = [Math.cos(id * 2.4), Math.sin(id * 2.4)];
    return { id, room, gives, ax, ay, x: x + ax + hairX, y: y + ay + hairY, pushX: 0, pushY: 0, near: 0 };
  });
  places.sort((a, b) => a.x - b.x);
  const widest = Math.max(0, ...figures.map(({ room }) => room));
  for (const [at, one] of places.entries()) {
    for (let next = at + 1; next < places.length; next++) {
      const other = places[next]!;
      const dx = other.x - one.x;
      if (dx > one.room + widest) break;
      const dy = other.y - one.y;
      const away = Math.hypot(dx, dy) || 1;
      const missing = one.room + other.room - away;
      const gives = one.gives + other.gives;
      if (missing <= 0 || gives === 0) continue;
      const push = missing / away / gives;
      one.pushX -= dx * push * one.gives;
      one.pushY -= dy * push * one.gives;
      other.pushX += dx * push * other.gives;
      other.pushY += dy * push * other.gives;
      one.near++;
      other.near++;
    }
  }
  const share = 1 - Math.exp(-eagerness * seconds);
  const asides = new Map<number, readonly [number, number]>();
  for (const { id, gives, ax, ay, pushX, pushY, near } of places) {
    if (gives === 0) continue;
    const stepX = (share * (pushX - home * ax)) / (near + home);
    const stepY = (share * (pushY - home * ay)) / (near + home);
    const slower = Math.min(1, (fastest * seconds) / (Math.hypot(stepX, stepY) || 1));
    const [x, y] = [ax + stepX * slower, ay + stepY * slower];
    const length = Math.hypot(x, y);
    const most = Math.min(1, farthest / (length || 1));
    if (length > 0.5 || near > 0) asides.set(id, [x * most, y * most]);
  }
  return asides;
}
