interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const middle = ({ x, y, width, height }: Box) => ({ x: x + width / 2, y: y + height / 2 });

/** One lies above the other, and they share some of their width. */
const isInColumn = (one: Box, other: Box): boolean =>
  one.x < other.x + other.width &&
  other.x < one.x + one.width &&
  (one.y >= other.y + other.height || other.y >= one.y + one.height);

/** What an arrow key leads to: the nearest box in that direction, else the one at the other end. */
export function nextTowards<Place extends Box>(
  boxes: readonly Place[],
  from: Place | undefined,
  dx: number,
  dy: number,
): Place | undefined {
  if (!from) return boxes[0];
  const start = middle(from);
  const rated = boxes
    .filter((box) => box !== from && !(dx && isInColumn(box, from))) // What lies above or below is not beside.
    .map((box) => {
      const { x, y } = middle(box);
      const along = (x - start.x) * dx + (y - start.y) * dy;
      const aside = Math.abs((x - start.x) * dy) + Math.abs((y - start.y) * dx);
      // A row of small boxes lies straight below a wide one, and is not jumped over.
      return { box, along, aside: isInColumn(box, from) ? aside * 0.1 : aside };
    });
  const best = (list: typeof rated, rate: (one: (typeof rated)[number]) => number) =>
    list.reduce<(typeof rated)[number] | undefined>(
      (one, other) => (one && rate(one) <= rate(other) ? one : other),
      undefined,
    );
  const ahead = rated.filter(({ along, aside }) => along > 1 && aside < along * 3);
  if (ahead.length) return best(ahead, ({ along, aside }) => along + 2 * aside)!.box;
  const behind = rated.filter(({ along, aside }) => along < -1 && aside < 40);
  return best(behind, ({ along }) => along)?.box;
}

/** What Tab leads to; Shift turns it round. */
export const nextInOrder = <Place>(
  places: readonly Place[],
  from: Place | undefined,
  step: number,
): Place | undefined =>
  places[(places.indexOf(from as Place) + (from === undefined && step < 0 ? 0 : step) + places.length) % places.length];
