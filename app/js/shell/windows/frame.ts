import { Lifetime } from '../../lib/lifetime.ts';
import { Icons } from '../icons.ts';
import type { WindowOptions, WindowRecord } from './types.ts';

function make(tag: string, className: string, ...children: Node[]): HTMLElement {
  const element = document.createElement(tag);
  element.className = className;
  element.append(...children);
  return element;
}

export type TitleButton = 'minimize' | 'maximize' | 'close';

function titleButton(kind: TitleButton, enabled: boolean): HTMLButtonElement {
  const button = make('button', `win-title-button is-${kind}`) as HTMLButtonElement;
  button.type = 'button';
  button.tabIndex = -1;
  button.disabled = !enabled;
  button.dataset.titleButton = kind;
  return button;
}

function titleButtons({ isDialog, resizable, minimizable, maximizable }: WindowOptions): HTMLElement {
  const mayMinimize = !isDialog && minimizable !== false;
  const mayMaximize = !isDialog && maximizable !== false && resizable !== false;
  const both = mayMinimize || mayMaximize; // The two stand together; the one that is not offered is grey.
  const pair = both ? [titleButton('minimize', mayMinimize), titleButton('maximize', mayMaximize)] : [];
  return make('span', 'win-title-buttons', ...pair, titleButton('close', true));
}

function fill(body: HTMLElement, content: WindowOptions['content']): void {
  if (typeof content === 'string') body.innerHTML = content;
  else if (content) body.append(content);
}

/** The frame of a window, not yet on the desktop. */
export function buildWindow(options: WindowOptions): WindowRecord {
  const { id, title = '', icon = '', isDialog, resizable } = options;
  const titleElement = make('span', 'win-titlebar-title');
  titleElement.textContent = title;
  const picture = make('span', 'win-titlebar-icon');
  picture.innerHTML = Icons[icon] ?? '';
  const titleBar = make('div', 'win-titlebar', picture, titleElement, titleButtons(options));
  const body = make('div', 'win-window-body');
  fill(body, options.content);
  const element = make('div', 'win-window', titleBar, body);
  element.dataset.windowId = id;
  element.tabIndex = -1;
  element.setAttribute('role', 'dialog');
  element.setAttribute('aria-label', title);
  element.classList.toggle('is-dialog', isDialog === true);
  element.classList.toggle('is-resizable', !isDialog && resizable !== false);
  return {
    id,
    title,
    icon,
    element,
    titleElement,
    body,
    bodyElement: body,
    isMinimized: false,
    isMaximized: false,
    onClose: options.onClose,
    life: new Lifetime(),
  };
}
