import type { Lifetime } from '../../lib/lifetime.ts';

export interface WindowOptions {
  /** `app_` and the program's name; with the time of opening for programs that open several. */
  id: string;
  title?: string;
  /** Key of `Icons`. */
  icon?: string;
  /** Outer width; "auto" follows the content. */
  width?: number | 'auto';
  /** Outer height; "auto" (also when left out) follows the content. */
  height?: number | 'auto';
  x?: number;
  y?: number;
  resizable?: boolean;
  maximizable?: boolean;
  minimizable?: boolean;
  minWidth?: number;
  minHeight?: number;
  isDialog?: boolean;
  /** Underlines a letter of each labelled control, as dialogs do, though this is a window of its own. */
  accessKeys?: boolean;
  /** Markup (escape what users wrote) or an element. */
  content?: string | Node;
  onClose?: () => void;
  /** The id of the window that waits until this one is closed. */
  parent?: string | null | undefined;
}

export interface WindowRecord {
  id: string;
  title: string;
  icon: string;
  /** What the window was created with. */
  readonly options: Readonly<WindowOptions>;
  /** The frame, positioned by its left, top, width, height and stacking number. */
  element: HTMLElement;
  titleElement: HTMLElement;
  body: HTMLElement;
  /** The same element as `body`. */
  bodyElement: HTMLElement;
  isMinimized: boolean;
  isMaximized: boolean;
  onClose?: (() => void) | undefined;
  /** Answering exactly `false` keeps the window open. */
  beforeClose?: (() => unknown) | undefined;
  /**
   * Asked before the machine shuts down, while everything is still open: save, or let the user decide. Answering `false`
   * stops the shutdown. A window that answered `true` closes without a further question, so `beforeClose` is not asked.
   */
  askBeforeShutdown?: (() => Promise<boolean>) | undefined;
  /** What the program is doing right now, as plain values: a report of a problem may take it along. */
  reportState?: (() => unknown) | undefined;
  /** Ends when the window has closed, right after `window-close`: timers, listeners, sounds and frames belong to it. */
  life: Lifetime;
}

export interface DialogButton {
  text: string;
  /** Either flag marks the default button. */
  primary?: boolean;
  isDefault?: boolean;
  /** Pressed by Escape and by the closing button, too. Without such a button these two only close the dialog. */
  isCancel?: boolean;
  /** Either name may hold what the button does; the dialog closes afterwards in any case. */
  onClick?: (() => void) | null | undefined;
  action?: (() => void) | null | undefined;
}

export interface DialogOptions {
  title: string;
  /** `info`, `warning`, `error`, `question` or the icon of the program that asks. */
  icon?: string;
  /** Markup: escape what users wrote. */
  message: string;
  buttons?: DialogButton[];
  width?: number;
  /**
   * The window that waits for the answer. Left out, it is the one the user has just worked in; `null` lets everything go
   * on, for news that nobody asked for.
   */
  parent?: string | null;
}

export interface PromptOptions {
  title: string;
  icon?: string;
  /** Markup: escape what users wrote. */
  message: string;
  value?: string;
  okText?: string;
  cancelText?: string;
  onOk?: (text: string) => void;
  parent?: string | null;
}
