/** What the keyboard reaches and presses by itself; links without an address are the browser's business. */
const pressable = 'a, button, input, select, textarea, summary, label';

/** Calls `act` when one of these elements of the page is clicked; a link among them leads nowhere else. */
export function onPress(container: ParentNode, selector: string, act: (pressed: HTMLElement) => unknown): void {
  for (const element of container.querySelectorAll<HTMLElement>(selector)) {
    element.addEventListener('click', (event) => {
      event.preventDefault();
      act(element);
    });
    if (!element.matches(pressable)) pressByKeys(element);
  }
}

/** Pictures and places of a map are reached by Tab and pressed by Enter or the space bar. */
function pressByKeys(element: HTMLElement): void {
  element.tabIndex = 0;
  element.addEventListener('keydown', (event) => {
    if (event.target !== element || !['Enter', ' '].includes(event.key)) return;
    event.preventDefault();
    element.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  });
}

/** Calls `act` when a form of the page is sent; the page itself stays. */
export function onSubmit(container: ParentNode, selector: string, act: (form: HTMLFormElement) => unknown): void {
  const form = container.querySelector<HTMLFormElement>(selector);
  form?.addEventListener('submit', (event) => {
    event.preventDefault();
    act(form);
  });
}
