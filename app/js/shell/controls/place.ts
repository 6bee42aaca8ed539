/** Puts a popup at a corner of the screen's picture; without room there, it grows the other way from the other corner. */
export function place(element: HTMLElement, x: number, y: number, otherX = x, otherY = y): void {
  const { offsetWidth: width, offsetHeight: height } = element;
  const left = x + width <= innerWidth ? x : otherX - width;
  const top = y + height <= innerHeight ? y : otherY - height;
  element.style.left = `${Math.round(Math.max(0, Math.min(left, innerWidth - width)))}px`;
  element.style.top = `${Math.round(Math.max(0, Math.min(top, innerHeight - height)))}px`;
}
