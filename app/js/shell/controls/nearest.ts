/** The element next to one of them in a direction, for pictures that stand in rows and columns. */
export function nearest(elements: readonly HTMLElement[], from: number, across: number, down: number): number {
  const start = elements[from]?.getBoundingClientRect();
  if (!start) return from;
  let best = from;
  let least = Number.POSITIVE_INFINITY;
  elements.forEach((element, index) => {
    const box = element.getBoundingClientRect();
    const dx = box.left - start.left;
    const dy = box.top - start.top;
    const ahead = dx * across + dy * down;
    const aside = Math.abs(dx * down) + Math.abs(dy * across);
    if (ahead < 3 || ahead + aside * 4 >= least) return;
    least = ahead + aside * 4;
    best = index;
  });
  return best;
}
