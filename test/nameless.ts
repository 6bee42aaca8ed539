/** Runs in the page: `nameless()` tells which visible buttons and fields a screen reader has no name for. */
export function findNameless(): void {
  const controls = 'button, input, select, textarea, [contenteditable="true"], [role="button"], [role="slider"]';
  const fields = 'input, select, textarea, [contenteditable]';
  const wordsOf = (element: Element | null) => element?.textContent.trim() ?? '';

  const hasName = (control: HTMLElement): boolean => {
    const { labels } = control as HTMLInputElement;
    const captions = (control.getAttribute('aria-labelledby') ?? '')
      .split(' ')
      .map((id) => document.getElementById(id));
    return [
      control.ariaLabel,
      control.title,
      (control as HTMLInputElement).placeholder,
      control.matches(fields) ? '' : wordsOf(control),
      ...[...(labels ?? []), ...captions].map(wordsOf),
    ].some((name) => name?.trim());
  };
  const placeOf = ({ localName, className, parentElement }: HTMLElement) =>
    `${parentElement?.className} > ${localName}.${className}`;

  Object.assign(window, {
    nameless: () =>
      [...document.querySelectorAll<HTMLElement>(controls)]
        .filter((control) => control.checkVisibility({ visibilityProperty: true }) && !hasName(control))
        .map(placeOf),
  });
}
