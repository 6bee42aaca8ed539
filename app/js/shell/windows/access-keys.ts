import { chooseAccessKeys, lettersOf } from '../controls/access-keys.ts';
import { t } from '../texts.ts';
import type { WindowOptions } from './types.ts';

/** The name under which the style sheet underlines the letters. */
const highlightName = 'access-key';

interface Offer {
  element: HTMLElement;
  /** The text node that holds the underlined letter, and where it stands in it. */
  node: Text;
  at: number;
}

const offering = 'button:enabled:not(.tab, [tabindex="-1"]), label, [role="tab"]';

/** Enter and Escape press these two. */
const needsNone = (label: string) => [t('btn.ok'), t('btn.cancel')].includes(label.trim());

function textsOf(element: HTMLElement): Text[] {
  const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  const nodes: Text[] = [];
  while (walker.nextNode()) nodes.push(walker.currentNode as Text);
  return nodes;
}

export const hasAccessKeys = ({ isDialog, accessKeys }: WindowOptions): boolean => accessKeys ?? isDialog === true;

/** The letters that open the menus of this window. */
const menuLetters = (body: HTMLElement): string[] =>
  [...body.querySelectorAll('.menu-bar u')].map(({ textContent }) => (textContent ?? '').toLowerCase());

/** Every labelled control of a window with its letter. */
function offersOf(body: HTMLElement): Offer[] {
  const labelled = [...body.querySelectorAll<HTMLElement>(offering)]
    .filter((element) => element.getClientRects().length > 0)
    .map((element) => ({ element, node: textsOf(element).find(({ data }) => data.trim() && !needsNone(data)) }))
    .filter((found): found is { element: HTMLElement; node: Text } => found.node !== undefined);
  const letters = chooseAccessKeys(
    labelled.map(({ node }) => node.data),
    menuLetters(body),
  );
  return labelled.map((found, index) => ({ ...found, at: letters[index] ?? -1 })).filter(({ at }) => at >= 0);
}

/** Underlines the letters of this window, and of no other one. */
export function underlineAccessKeys(body: HTMLElement | undefined): void {
  if (!body) {
    CSS.highlights?.delete(highlightName);
    return;
  }
  const letters = offersOf(body).map(({ node, at }) => {
    const letter = new Range();
    letter.setStart(node, at);
    letter.setEnd(node, at + 1);
    return letter;
  });
  CSS.highlights?.set(highlightName, new Highlight(...letters));
}

/** Alt and an underlined letter press the control or, for a field, go to it. Answers whether there was one. */
export function pressAccessKey(body: HTMLElement, event: KeyboardEvent): boolean {
  const letters = lettersOf(event);
  const pressed = offersOf(body).find(({ node, at }) => letters.includes(node.data.charAt(at).toLowerCase()));
  if (!pressed) return false;
  const { element } = pressed;
  const control = element instanceof HTMLLabelElement ? (element.control ?? element) : element;
  control.focus();
  if (!control.matches('input:not([type="checkbox"], [type="radio"]), textarea, select')) control.click();
  return true;
}
