export function make<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  className = '',
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag);
  element.className = className;
  element.append(...children);
  return element;
}

export function button(label: string | Node, act: () => void, className = ''): HTMLButtonElement {
  const element = make('button', `wa-button ${className}`, label);
  element.type = 'button';
  element.addEventListener('click', act);
  return element;
}
