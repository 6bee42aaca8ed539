const reachable = 'a, button, input, select, textarea, [tabindex]';

const isLike = (one: Element, other: Element) =>
  one.localName === other.localName &&
  one.getAttribute('name') === other.getAttribute('name') &&
  one.className === other.className;

/**
 * Shows another page without taking the keyboard away from whoever uses it. Where it is the same page once more, the
 * same link or field has the focus again.
 */
export function keepFocus(container: HTMLElement, isSamePage: boolean, show: () => void): void {
  const active = document.activeElement;
  if (!active || !container.contains(active)) return void show();
  const twins = () => [...container.querySelectorAll<HTMLElement>(reachable)].filter((each) => isLike(each, active));
  const at = isSamePage && active !== container ? twins().indexOf(active as HTMLElement) : -1;
  show();
  if (container.contains(document.activeElement)) return; // The site has chosen for itself.
  (twins()[at] ?? container).focus({ preventScroll: true });
}
