let milliseconds = 300;

/** How long the pointer rests on an entry before its submenu opens. */
export const menuDelay = (): number => milliseconds;

export function setMenuDelay(wanted: number): void {
  if (Number.isFinite(wanted)) milliseconds = Math.max(0, Math.min(4000, wanted));
}
