/** 900 units from left to right, 540 from top to bottom. */
export const rink = { width: 900, height: 540, corner: 92, middle: { x: 450, y: 270 } };
export const net = { line: 62, half: 33, depth: 24 };
/** Where somebody sits who did not mean it. */
export const box = { x: 450, y: 566 };

export type Team = 0 | 1;
export const otherTeam = (team: Team): Team => (team === 0 ? 1 : 0);
/** Team 0 attacks to the right. */
export const ahead = (team: Team) => (team === 0 ? 1 : -1);
/** The goal at which a team shoots. */
export const goalOf = (team: Team) => ({ x: team === 0 ? rink.width - net.line : net.line, y: rink.middle.y });

export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(most, value));

interface Moving {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

/** Keeps something round within the boards; answers how hard it hit them. */
export function meetBoards(thing: Moving, radius: number, bounce: number): number {
  const { width, height, corner } = rink;
  const [middleX, middleY] = [clamp(thing.x, corner, width - corner), clamp(thing.y, corner, height - corner)];
  const [dx, dy] = [thing.x - middleX, thing.y - middleY];
  const far = Math.hypot(dx, dy);
  const room = corner - radius;
  if (far <= room) return 0;
  const [nx, ny] = [dx / far, dy / far];
  thing.x = middleX + nx * room;
  thing.y = middleY + ny * room;
  const into = thing.vx * nx + thing.vy * ny;
  if (into <= 0) return 0;
  thing.vx -= (1 + bounce) * into * nx;
  thing.vy -= (1 + bounce) * into * ny;
  return into;
}

/** Sides and back of both nets are closed. Answers whether something hit one. */
export function meetNets(thing: Moving, radius: number, bounce: number): boolean {
  for (const side of [0, 1]) {
    const front = side ? rink.width - net.line : net.line;
    const back = side ? front + net.depth : front - net.depth;
    const [left, right] = [Math.min(front, back) - radius, Math.max(front, back) + radius];
    const off = thing.y - rink.middle.y;
    const half = net.half + radius;
    if (thing.x < left || thing.x > right || Math.abs(off) > half) continue;
    const outs = [thing.x - left, right - thing.x, half - Math.abs(off)];
    const least = Math.min(...outs);
    // The front is open for whatever is small enough.
    const isAtFront = least === (side ? outs[0] : outs[1]);
    if (isAtFront && radius < 10) continue;
    if (least === outs[2]) {
      thing.y = rink.middle.y + Math.sign(off || 1) * half;
      thing.vy = Math.sign(off || 1) * Math.abs(thing.vy) * bounce;
    } else {
      const isLeft = least === outs[0];
      thing.x = isLeft ? left : right;
      thing.vx = (isLeft ? -1 : 1) * Math.abs(thing.vx) * bounce;
    }
    return true;
  }
  return false;
}
