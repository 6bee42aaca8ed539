/** Calls `act` when one of these elements of the page is clicked; a link among them leads nowhere else. */
export function onPress(container: ParentNode, selector: string, act: (pressed: HTMLElement) => unknown): void {
  for (const element of container.querySelectorAll<HTMLElement>(selector)) {
    element.addEventListener('click', (event) => {
      event.preventDefault();
      act(element);
    });
  }
}

/** Calls `act` when a form of the page is sent; the page itself stays. */
export function onSubmit(container: ParentNode, selector: string, act: (form: HTMLFormElement) => unknown): void {
  const form = container.querySelector<HTMLFormElement>(selector);
  form?.addEventListener('submit', (event) => {
    event.preventDefault();
    act(form);
  });
}
