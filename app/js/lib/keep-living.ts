/** Removes from a list of sparks and the like what has lived its time; the list stays the same one. */
export function keepLiving(list: { life: number }[]): void {
  let kept = 0;
  for (const one of list) if (one.life > 0) list[kept++] = one;
  list.length = kept;
}
