const reachable = 'a, button, input, select, textarea, [tabindex]';

/** By what an element is known again: what it carries, since its class may tell that it was pressed; else its class. */
const kindsOf = (element: HTMLElement | SVGElement): string[] =>
  [Object.keys(element.dataset).length > 0 && element.dataset, element.getAttribute('class')]
    .filter((mark) => mark !== false)
    .map((mark) => JSON.stringify([element.localName, element.getAttribute('name'), mark]));

/**
 * Shows another page without taking the keyboard away from whoever uses it. Where it is the same page once more, the
 * same link or field has the focus again.
 */
export function keepFocus(container: HTMLElement, isSamePage: boolean, show: () => void): void {
  const active = document.activeElement as HTMLElement | null;
  if (!active || !container.contains(active)) return void show();
  const like = (kind: string) =>
    [...container.querySelectorAll<HTMLElement>(reachable)].filter((each) => kindsOf(each).includes(kind));
  const places =
    isSamePage && active !== container ? kindsOf(active).map((kind) => ({ kind, at: like(kind).indexOf(active) })) : [];
  show();
  if (container.contains(document.activeElement)) return; // The site has chosen for itself.
  for (const { kind, at } of places) {
    like(kind)[at]?.focus({ preventScroll: true });
    if (container.contains(document.activeElement)) return; // A button that is now disabled takes no focus.
  }
  container.focus({ preventScroll: true });
}
