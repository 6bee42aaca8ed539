/*
 * Turns the options of a window into its elements, with resizing edges, title bar, buttons and
 * body, and hands them back in one record with a fresh Lifetime. Three rules that read nothing but
 * the options decide which buttons are enabled and whether there are edges. Loading the module
 * also registers the button texts and adds the drawings to the shared icons. No clicks are handled
 * here: buttons and edges only carry data attributes that tell which they are.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../../lib/make.ts';
import { Icons } from '../icons.ts';
import { addTexts, showInLanguage, t } from '../texts.ts';
import { pulls } from './geometry.ts';
import type { WindowOptions, WindowRecord } from './types.ts';

addTexts({
  'window.minimize': ['Свернуть', 'Minimize'],
  'window.maximize': ['Развернуть', 'Maximize'],
  'window.restore': ['Восстановить', 'Restore'],
  'window.close': ['Закрыть', 'Close'],
});

/** Outlines on the 16 × 14 pixels of a title button. */
const signs = {
  minimize: 'M4 9h6v2H4z',
  maximize: 'M3 2h9v9H3zM4 4v6h7V4z',
  restore: 'M5 2h6v6H9V7h1V4H6v1H5zM3 5h6v6H3zM4 7v3h4V7z',
  close: 'M4 3h2v1h1v1h2V4h1V3h2v1h-1v1h-1v1H9v1h1v1h1v1h1v1h-2V9H9V8H7v1H6v1H4V9h1V8h1V7h1V6H6V5H5V4H4z',
};
/**
 * The second outline cuts a hole in the first: maximize is a 9 × 9 square less 7 × 6, which leaves
 * two pixels at the top and one on the other sides.
 */
const drawing = (sign: keyof typeof signs) =>
  `<svg class="is-${sign}" viewBox="0 0 16 14" shape-rendering="crispEdges"><path fill="currentColor" fill-rule="evenodd" d="${signs[sign]}"/></svg>`;

// The system menu shows them beside its entries.
for (const sign of Object.keys(signs) as (keyof typeof signs)[]) Icons[`window-${sign}`] = drawing(sign);

function titleButton(kind: 'minimize' | 'maximize' | 'close', offered: boolean): HTMLButtonElement {
  const button = make('button', 'win-title-button');
  button.type = 'button';
  button.tabIndex = -1;
  button.disabled = !offered;
  button.dataset.titleButton = kind;
  // Both drawings are in the button from the start, told apart by their is-maximize and is-restore
  // classes.
  button.innerHTML = kind === 'maximize' ? drawing('maximize') + drawing('restore') : drawing(kind);
  return button;
}

export const mayMinimize = ({ isDialog, minimizable }: WindowOptions): boolean => !isDialog && minimizable !== false;
/**
 * An explicit resizable wins even for a dialog; only when it is unset does the kind of window
 * decide.
 */
export const mayResize = ({ isDialog, resizable }: WindowOptions): boolean => resizable ?? !isDialog;
/**
 * A window with resizable false cannot be maximized either, even if maximizable is true.
 */
export const mayMaximize = (options: WindowOptions): boolean =>
  !options.isDialog && options.maximizable !== false && mayResize(options);

function titleButtons(options: WindowOptions): HTMLButtonElement[] {
  const [minimize, maximize] = [mayMinimize(options), mayMaximize(options)];
  // The two stand together: where only one is offered, the other is grey.
  const pair = minimize || maximize ? [titleButton('minimize', minimize), titleButton('maximize', maximize)] : [];
  // A dialog gets this one alone, while maximizable false on an ordinary window still gives three,
  // the middle one disabled.
  return [...pair, titleButton('close', true)];
}

function edges(): HTMLElement[] {
  return Object.keys(pulls).map((edge) => {
    const strip = make('i', `win-edge is-${edge}`);
    // The value is a key of pulls, so it can be used as an Edge without translation.
    strip.dataset.edge = edge;
    return strip;
  });
}

function buildBody(content: WindowOptions['content']): HTMLElement {
  const body = make('div', 'win-window-body');
  if (typeof content === 'string') body.innerHTML = content;
  else if (content) body.append(content);
  return body;
}

/** The frame of a window, not yet on the desktop. */
export function buildWindow(options: WindowOptions): WindowRecord {
  const { id, title = '', icon = '' } = options;
  const life = new Lifetime();
  const titleElement = make('span', 'win-titlebar-title');
  titleElement.textContent = title;
  const picture = make('span', 'win-titlebar-icon');
  picture.innerHTML = Icons[icon] ?? '';
  const buttons = titleButtons(options);
  const body = buildBody(options.content);
  const element = make(
    'div',
    'win-window',
    ...(mayResize(options) ? edges() : []),
    make('div', 'win-titlebar', picture, titleElement, ...buttons),
    body,
  );
  element.classList.toggle('is-dialog', options.isDialog === true);
  element.classList.toggle('is-resizable', mayResize(options));
  element.dataset.windowId = id;
  // Tab skips the frame, but scripts can focus it, which focusWindow needs when no control inside
  // takes the focus.
  element.tabIndex = -1;
  element.setAttribute('role', 'dialog');
  element.setAttribute('aria-label', title);
  showInLanguage(life, () => {
    for (const button of buttons) button.title = t(`window.${button.dataset.titleButton}`);
  });
  return {
    id,
    title,
    icon,
    options,
    element,
    titleElement,
    body,
    bodyElement: body,
    isMinimized: false,
    isMaximized: false,
    onClose: options.onClose,
    life,
  };
}
