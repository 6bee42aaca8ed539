/*
 * Turns the characters of a split-flap board on a beat of 55 ms, where a number of turns worked
 * out beforehand tells each flap when to stop.
 */
import type { Lifetime } from '#lib/lifetime.ts';

const drum = 'АБВГДЕЖЗИКЛМНОПРСТУФХЦЧШЭЮЯ0123456789';

/** The letters turn over until each shows what stands in its `data-c`, from left to right. */
export function settleFlaps(container: ParentNode, life: Lifetime): void {
  const flaps = [...container.querySelectorAll<HTMLElement>('.neonbrass-flap[data-c]')];
  const rows = new Map<Element | null, number>();
  const turns = flaps.map((flap) => {
    const place = rows.get(flap.parentElement) ?? 0;
    rows.set(flap.parentElement, place + 1);
    // In the first row the flaps get 5, 5.5, 6 and so on, in the second 7, 7.5, 8. Rounding up
    // later makes the flap with 5.5 settle on beat 6.
    return 3 + place / 2 + rows.size * 2;
  });
  let count = 0;
  const cancel = life.every(55, () => {
    count++;
    let isTurning = false;
    flaps.forEach((flap, index) => {
      const left = Math.ceil((turns[index] ?? 0) - count);
      if (left < 0) return;
      flap.textContent = left === 0 ? (flap.dataset.c ?? '') : (drum[(index * 7 + left * 5) % drum.length] ?? '');
      isTurning = true;
    });
    // The beat ends itself after one round in which no flap had turns left.
    if (!isTurning) cancel();
  });
}
