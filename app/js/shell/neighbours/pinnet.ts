/** The office assistant: what others call of it. All of it may be missing, so calls are guarded. */

import type { Label } from '../controls/make.ts';

/**
 * A choice in the balloon. Its text is markup and begins with "• ", or with "▶ " when it is the main one. As everything
 * that is said, it may be a function of the language in use, and then changes with it.
 */
export interface BalloonOption {
  text: Label;
  /** Runs after the balloon has closed; it may speak again. */
  action?: (() => unknown) | undefined;
}

/** A field under the balloon's text. */
export interface BalloonInput {
  placeholder?: string;
  value?: string;
  /** The caption of its button. */
  button?: string;
  /** It takes the keyboard from nobody who is typing. */
  isWaiting?: boolean;
  /** Runs after the balloon has closed. */
  submit(text: string): unknown;
}

export type PinnetAnimation =
  | 'writing'
  | 'search'
  | 'save'
  | 'mail'
  | 'trash'
  | 'think'
  | 'congratulate'
  | 'wave'
  | 'lookAround'
  | 'stretch'
  | 'spin'
  | 'greet';

export type PinnetAccessory = 'glasses' | 'headphones' | 'halo' | 'coffee' | 'boss-sign' | 'blush';

export interface SpeakOptions {
  /** Played while it speaks. */
  anim?: PinnetAnimation | undefined;
  input?: BalloonInput | undefined;
  /** A second row, shown as small buttons. */
  footer?: readonly BalloonOption[] | undefined;
  /**
   * The id of the window that it speaks of, or nothing for the empty desktop: when another one comes to the front, it has
   * missed its moment.
   */
  about?: string | undefined;
}

/** A balloon ready to be spoken. */
export interface Reaction {
  mood: string;
  text: Label;
  actions?: readonly BalloonOption[];
  /** Receives the assistant when the balloon shows. */
  onShow?: (pinnet: PinnetNeighbour) => unknown;
}

/** What it can be asked to do. */
export interface PinnetCharacter {
  open(): unknown;
  launch(reason?: 'run' | 'tray' | 'ask'): void;
  /** Ends it at once, as the task manager does. */
  kill(): void;
  show(options?: { instant?: boolean }): void;
  hide(options?: { instant?: boolean }): void;
  /** What a click on its tray icon does. */
  toggleVisible(): void;
  /** F1 that the program in front has left alone; false when the assistant is not there for it either. */
  answerHelpKey(): boolean;
  isRunning(): boolean;
  readonly running: boolean;
  readonly visible: boolean;
  /** The figure on the screen; others measure it to walk up to it. */
  readonly charEl: HTMLElement;
  readonly balloonOpen: boolean;
  /**
   * Says something in a balloon; a new one replaces the open one. `html` is markup: escape what users wrote.
   * `milliseconds`: 0 keeps it open until it is answered; left out, it stays as long as reading takes.
   * While the assistant is hidden it says nothing: call `show` first when it must be heard.
   */
  speak(
    html: Label,
    actions?: readonly BalloonOption[] | null,
    mood?: string,
    milliseconds?: number,
    options?: SpeakOptions,
  ): boolean;
  hideBalloon(): void;
  animate(name: PinnetAnimation, milliseconds?: number): boolean;
  moveTo(x: number, y: number): void;
  tapScreen(): void;
  setAccessory(name: PinnetAccessory, on: boolean): void;
  readonly annoyance: 'quiet' | 'normal' | 'chaos';
  setAnnoyance(level: string): void;
  /** Switches it on or off for good; `source` tells who asked. */
  setEnabled(enabled: boolean, source?: string): void;
  isGameWindow(id: string): boolean;
  triggerBossKey(): void;
  openInVoyant(address: string): unknown;
  /** Its answer to a letter or a message, as plain text; none when there is nobody to answer. */
  answerMessage(text: string): Promise<string | undefined>;
  /** Every typing or moving user calls it by himself; programs that swallow input may call it too. */
  resetIdleTimer(): void;
}

/** What the machine and its programs tell it. Nobody relies on a result unless it says so. */
export interface PinnetHooks {
  onDocumentSaved(app: 'notepad' | 'quilldesk', name: string, text: string, windowId: string): unknown;
  onDocumentDiscarded(app: string, name: string): unknown;
  onOfficeGameEvent(game: string, kind: 'high_score', detail: { score: number }): unknown;
  onOfficeGameShortcut(game: { title: string; exePath?: string; open?: () => unknown }): unknown;
  onHeartsEvent(kind: 'moon', detail: { human: boolean; name: string }): unknown;
  onPoligonClipEnded(clip: object): unknown;
  onZevvoEnded(video: object): unknown;
  onZevvoComment(video: object, text: string): unknown;
  onRecycleBinEmptied(items: readonly { name: string }[]): unknown;
  /** `source` names who changed the display effects; its own changes are not reported to it. */
  onDisplayEffectsChanged(changes: object, source: string): unknown;
  /** Both are copies; the sources `init` and `pinnet` are not reported. */
  onPowerSettingsChanged(previous: object, next: object, source: string): unknown;
  onPowerSchemeSaved(name: string, scheme: { monitorTimeout: number; diskTimeout: number }): unknown;
  onPowerSchemeDeleted(name: string): unknown;
  onMonitorStandbyWake(): unknown;
  onHardDiskSpinDown(): unknown;
  onHardDiskWake(): unknown;
  /** True: it has answered, so the applet shows no help of its own. */
  onPowerHelp(tab: string): boolean;
  onStartMenuChanged(...change: StartMenuChange): unknown;
  onMouseClicksRescued(blockedClicks?: number, disableCount?: number): unknown;
  onBSOD(active: boolean): unknown;
  onScreensaver(active: boolean): unknown;
  /** The page that the browser has just shown. */
  onNavigateVoyant(address: string): unknown;
  /** The real page that the period browser has just shown. */
  onNavigateSkyglass(address: string, title: string): unknown;
  onLumewayDownloaded(): unknown;
  /** An outfit file of its wardrobe was opened; true when the name belongs to one. */
  openOutfitFile(name: string): boolean;
}

export type StartMenuChange =
  | [kind: 'clear', detail: { had: boolean }]
  | [kind: 'add', detail: { name: string; folder: string; command: string; inPrograms: boolean }];

export type PinnetNeighbour = Partial<PinnetCharacter & PinnetHooks>;

/** Its reactions to the machine. Outside of the assistant, those from `endTaskConfirmed` on are told directly. */
export interface PinnetSystemHooks {
  /** The assistant was started while it was not running. */
  onLaunched(reason: 'run' | 'tray' | 'ask'): void;
  /** Once a second. */
  tick(): void;
  watchGames(): void;
  /** Its state in the messenger's list of contacts. */
  syncPingle(): boolean;
  /** The conversation's node for a special day. */
  todayEvent(date?: Date): string | undefined;

  /** The user has confirmed that its process shall end. */
  endTaskConfirmed(): void;
  onAppWizProgramRemoved(program: object): unknown;
  onAppWizComponentsApplied(changes: { added: readonly object[]; removed: readonly object[] }): unknown;
  onPowerHelp(tab: string): boolean;
  onPowerSchemeDeleted(name: string): unknown;
  onMouseClicksRescued(blockedClicks?: number, disableCount?: number): unknown;
  onTaskbarDialogOpened(): boolean;
  onDosEditor(fileName?: string): boolean;
  onBootLogged(): unknown;
  onRegistryBackup(): unknown;
  onTestPagePrinted(printerName?: string, port?: string): unknown;
  /** Called on every frame while a sheep is about: it returns at once when there is nothing to do. */
  checkFleecet(): void;
  onPurrkinDroppedOnPinnet(cat: object): unknown;
  onPurrkinEvent(kind: 'purr', cat: object): unknown;
  toggleOfficeGameBoss(game: string): unknown;
}

declare global {
  interface Window {
    appPinnet?: PinnetNeighbour;
    pinnetSystem?: Partial<PinnetSystemHooks>;
  }
}
