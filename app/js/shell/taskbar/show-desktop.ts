import { winManager } from '../windows.ts';

/** Ids of the windows that "show desktop" put away, lowest first. */
let putAway: string[] | undefined;

const stackingOf = (element: HTMLElement) => Number.parseInt(element.style.zIndex, 10) || 0;

/** Puts every window away, or brings back those that it put away, in the order they lay in. */
export function toggleShowDesktop(): void {
  const visible = [...winManager.windows.values()]
    .filter(({ isMinimized, element }) => !isMinimized && !element.classList.contains('is-dialog'))
    .sort((a, b) => stackingOf(a.element) - stackingOf(b.element));
  if (visible.length > 0) {
    putAway = visible.map(({ id }) => id);
    for (const id of putAway) winManager.minimizeWindow(id);
    return;
  }
  const back = putAway ?? [];
  putAway = undefined;
  for (const id of back) if (winManager.hasWindow(id)) winManager.restoreWindow(id);
}

/** Whether the next call brings windows back. */
export function canUndoShowDesktop(): boolean {
  return (
    Boolean(putAway) &&
    [...winManager.windows.values()].every(
      ({ isMinimized, element }) => isMinimized || element.classList.contains('is-dialog'),
    )
  );
}
