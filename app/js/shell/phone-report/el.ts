/**
 * Builds a DOM element in one call: the name of a property decides whether it becomes the class,
 * the text, a handler or an attribute.
 */
type Value = string | number | boolean | null | undefined | ((event: Event) => unknown);
type Child = Node | string | null | undefined | false;

/** `el('button', { class: 'main', text: 'OK', onclick: close })`. */
export function el<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  properties: Record<string, Value> = {},
  children: readonly Child[] = [],
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(properties)) {
    if (value === null || value === undefined || value === false) continue;
    // Handlers are assigned as properties, because an attribute would keep only their source text.
    if (name === 'class') element.className = String(value);
    else if (name === 'text') element.textContent = String(value);
    else if (name.startsWith('on')) Object.assign(element, { [name]: value });
    else element.setAttribute(name, value === true ? '' : String(value));
  }
  // An empty string is skipped too, so callers can leave a child out.
  for (const child of children) if (child) element.append(child);
  return element;
}
