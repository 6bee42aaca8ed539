/*
 * Plays the start of a PC on screen and steers the keyboard while it is shown. startPost goes past
 * an optional password prompt to a queue of stages, which runStages moves along on a timer until
 * finishPost calls the waiting callback or marks the boot as failed. A single keydown listener
 * sends a key to the first state that applies: halted, open box, setup, failed boot, running
 * self-test. Boxes share one slot, so opening one closes the last, and their key handlers change
 * with them. The setup utility is imported on demand and gets the engine itself.
 */
import '../../css/firmware.css';
import { type BoxOptions, createBox, createSecretField } from './firmware/dialog-box.ts';
import { getEffectiveCpuSpecs, resolveBootDevice } from './firmware/machine.ts';
import { type AccessLevel, getPasswordAccess, hasAnyPassword } from './firmware/passwords.ts';
import { findDevices, findSystem, type Stage, testMemory } from './firmware/self-test.ts';
import { readStoredSettings, type Settings } from './firmware/settings.ts';
import type { SetupUtility } from './firmware/setup.ts';
import { TextScreen } from './firmware/text-screen.ts';
import { registerSavedKeys } from './saved-keys.ts';
import { soundSys } from './sound.ts';

interface PasswordRequest {
  title: string;
  cancellable: boolean;
  onAccepted: (level: AccessLevel) => void;
  onCancel?: () => void;
}

/**
 * The third wrong entry halts the machine: the tries left go 2, 1, 0.
 */
const wrongEntriesAllowed = 3;

registerSavedKeys('firmware', {
  title: ['Настройки BIOS', 'BIOS settings'],
  group: 'system',
  prefixes: ['orvane_bios_'],
});

/** The machine's firmware: its self-test, its passwords, and the way into its setup utility. */
export class BiosEngine {
  settings: Settings = readStoredSettings();
  postScreen: HTMLElement | null = null;
  setupScreen: HTMLElement | null = null;
  postRunning = false;
  postAborted = false;
  bootFailed = false;
  halted = false;
  postTimer: ReturnType<typeof setTimeout> | undefined;
  /** Wrong entries since the last right one, at whatever prompt. */
  failedPasswords = 0;
  currentModal: HTMLElement | undefined;
  /**
   * What the keys do in the open box; replaced by openModal and emptied by closeModal.
   */
  modalHandlers: Pick<BoxOptions, 'onEnter' | 'onEscape' | 'buttons'> = {};
  onPostFinishedCallback: (() => void) | undefined;
  setup: SetupUtility | undefined;
  private memoryTest: Stage | undefined;
  /**
   * The first is the one that runs; finished stages are taken off the front.
   */
  private stages: Stage[] = [];
  /** For F1, after a fault. */
  private isWaiting = false;
  getEffectiveCpuSpecs = () => getEffectiveCpuSpecs(this.settings);
  resolveBootDevice = () => resolveBootDevice(this.settings);

  initDOM(): void {
    this.postScreen = document.getElementById('bios-post-screen');
    this.setupScreen = document.getElementById('bios-setup-screen');
    if (!this.postScreen || !this.setupScreen) {
      console.warn('BIOS DOM containers not found in index');
      return;
    }
    // The same listener is never added twice.
    window.addEventListener('keydown', this.onKeyDown, { capture: true });
    window.addEventListener('mousedown', this.onMouseDown, { capture: true });
  }

  isPostVisible(): boolean {
    return this.postScreen?.classList.contains('active') === true;
  }

  isSetupVisible(): boolean {
    return this.setupScreen?.classList.contains('active') === true;
  }

  applyTheme(theme = this.settings.meta.colorTheme ?? 'theme-blue'): void {
    for (const screen of [this.postScreen, this.setupScreen]) if (screen) screen.dataset.theme = theme;
  }

  /** Starts the self-test from the beginning, behind the boot password where one is asked for. */
  startPost(onFinished?: () => void): void {
    this.initDOM();
    const { postScreen } = this;
    if (!postScreen) {
      onFinished?.();
      return;
    }
    if (!this.isSetupVisible()) this.applyTheme();
    // Enter after a failed boot starts again without an argument, so the callback of the earlier
    // start is kept; the boot sequence on window is the last resort.
    this.onPostFinishedCallback =
      onFinished ?? this.onPostFinishedCallback ?? (() => window.launchOrvaneBootSequence?.());
    this.closeModal();
    // A tick left over from an earlier run would step the new stages a second time.
    clearTimeout(this.postTimer);
    this.postAborted = this.postRunning = this.bootFailed = this.halted = false;
    postScreen.replaceChildren();
    postScreen.classList.add('active');

    if (this.settings.features.securityOption !== 'System' || !hasAnyPassword()) this.runPost(postScreen);
    else
      this.promptPassword({ title: 'Enter Password', cancellable: false, onAccepted: () => this.runPost(postScreen) });
  }

  private runPost(postScreen: HTMLElement): void {
    const screen = new TextScreen(postScreen);
    this.memoryTest = testMemory(screen, this.settings);
    this.stages = [this.memoryTest, findDevices(screen, this.settings), findSystem(screen, this.settings)];
    this.postRunning = true;
    this.runStages();
  }

  /**
   * Steps the first stage until it yields a delay in milliseconds, then comes back by timer. A
   * finished stage is removed and the next begins in the same pass, without a pause. Infinity sets
   * no timer: the test then rests until F1 calls this method again.
   */
  private runStages(): void {
    for (let stage = this.stages[0]; stage; stage = this.stages[0]) {
      const { done, value } = stage.next();
      if (!done) {
        this.isWaiting = value === Number.POSITIVE_INFINITY;
        if (!this.isWaiting) this.postTimer = setTimeout(() => this.runStages(), value);
        return;
      }
      this.endStage();
    }
    this.finishPost();
  }

  /**
   * The sounds belong to the end of the memory test alone. A skipped test gets here too, so its
   * beep is kept.
   */
  private endStage(): void {
    if (this.stages.shift() !== this.memoryTest) return;
    soundSys.playPostBeep();
    const { standard, features } = this.settings;
    const hasFloppy = standard.floppyA !== 'None' || standard.floppyB !== 'None';
    if (hasFloppy && features.bootFloppySeek === 'Enabled') soundSys.playFloppySeekSound();
  }

  /** Writes at once what the first stage still had to write. */
  private completeStage(): void {
    clearTimeout(this.postTimer);
    // Needs a stage in the queue: with none the condition would stay true for ever. The delays
    // that are yielded are dropped, a wait for F1 among them.
    while (!this.stages[0]?.next().done);
    this.endStage();
  }

  skipMemoryTest(): void {
    if (!this.postRunning || this.stages[0] !== this.memoryTest) return;
    this.completeStage();
    this.runStages();
  }

  finishPostInstantly(): void {
    if (!this.postRunning) return;
    while (this.stages.length > 0) this.completeStage();
    this.finishPost();
  }

  /**
   * The timer must be cleared along with the queue: a late runStages would find no stage and go on
   * to finishPost, which could start the system.
   */
  stopPost(): void {
    clearTimeout(this.postTimer);
    this.stages = [];
    this.postRunning = false;
    this.postAborted = true;
  }

  interruptPostForSetup(): void {
    this.stopPost();
    void this.openSetup();
  }

  /**
   * Without a boot device the callback is held back and the screen stays; handleFailureKey then
   * takes Enter or the setup keys.
   */
  private finishPost(): void {
    this.postRunning = false;
    this.bootFailed = this.resolveBootDevice().device === null;
    if (!this.bootFailed) this.onPostFinishedCallback?.();
  }

  /** The setup utility is loaded when it is first wanted. */
  async openSetup(): Promise<void> {
    this.initDOM();
    if (!this.setupScreen) return;
    this.closeModal();
    this.setupScreen.replaceChildren();
    this.setupScreen.classList.add('active');
    this.postScreen?.classList.remove('active');
    // The screen is already switched, so keys pressed during the first import reach no utility and
    // are dropped. The same utility serves later openings.
    const { SetupUtility } = await import('./firmware/setup.ts');
    this.setup ??= new SetupUtility(this);
    this.setup.enter();
  }

  promptPassword(request: PasswordRequest): void {
    const { title, cancellable, onAccepted, onCancel } = request;
    // Wrong entries count across prompts, since cancelling does not reset them. The next prompt
    // takes over the callbacks of the request and changes its title alone.
    const check = async (text: string) => {
      const level = await getPasswordAccess(text);
      if (level) {
        this.failedPasswords = 0;
        // Closed before the callback, which may open a box of its own.
        this.closeModal();
        onAccepted(level);
        return;
      }
      this.failedPasswords++;
      soundSys.playBiosErrorBeep();
      const left = wrongEntriesAllowed - this.failedPasswords;
      if (left <= 0) this.halt();
      else this.promptPassword({ ...request, title: `Invalid password. ${left} attempt(s) left` });
    };
    const cancel = () => {
      this.closeModal();
      onCancel?.();
    };
    this.askForSecret(title, check, cancellable ? cancel : undefined);
  }

  /** Asks for a text that nobody may read over the user's shoulder. */
  askForSecret(title: string, onEntered: (text: string) => void, onCancel?: () => void): void {
    const field = createSecretField();
    this.openModal({
      title,
      content: [field, onCancel ? 'Enter : Accept   Esc : Cancel' : 'Enter : Accept'],
      onEnter: () => {
        // The check is asynchronous, so a second Enter before its result would count as another
        // entry. The empty onEscape is needed because handleModalKey closes the box when there is
        // none.
        this.modalHandlers = { onEscape: () => {} }; // One answer to one question.
        onEntered(field.value);
      },
      onEscape: onCancel ?? (() => {}),
    });
    field.focus();
  }

  /** After too many wrong passwords only the reset button on the case still works. */
  halt(): void {
    this.stopPost();
    const reset = { label: 'Reset', act: () => location.reload() };
    this.openModal({
      title: 'SYSTEM HALTED',
      content: ['Wrong password entered too often.', 'Press the reset button to start again.'],
      buttons: [reset],
      look: 'warning',
    });
    this.halted = true;
  }

  /** Shows a box over the firmware's screen in place of the one that was open. */
  openModal(options: BoxOptions): HTMLElement {
    this.closeModal();
    const box = createBox(options);
    (this.isSetupVisible() ? this.setupScreen : this.postScreen)?.append(box);
    box.querySelectorAll('button')[options.chosen ?? -1]?.focus();
    this.currentModal = box;
    this.modalHandlers = options;
    return box;
  }

  closeModal(): void {
    this.currentModal?.remove();
    this.currentModal = undefined;
    this.modalHandlers = {};
  }

  /** Keys belong to the firmware alone while one of its screens is shown. */
  private readonly onKeyDown = (event: KeyboardEvent): void => {
    if (!this.isPostVisible() && !this.isSetupVisible()) return;
    event.stopImmediatePropagation();
    if (this.halted) {
      // Function keys keep their meaning in the browser, such as F5 to reload; Enter and Tab are
      // blocked, so the button needs the mouse.
      if (!/^F\d/.test(event.key)) event.preventDefault();
      return;
    }
    if (/^F\d/.test(event.key)) event.preventDefault();
    if (this.currentModal) this.handleModalKey(event);
    else if (this.isSetupVisible()) this.setup?.handleKey(event);
    else if (this.bootFailed) this.handleFailureKey(event.key);
    else if (this.postRunning) this.handlePostKey(event);
  };

  /** A press beside the password field must not take the keys away from it. */
  private readonly onMouseDown = (event: MouseEvent): void => {
    if (this.currentModal && !(event.target as Element).closest('.bios-field, .bios-button')) event.preventDefault();
  };

  /**
   * Enter on a focused button is left to the browser, which clicks it. Letters are compared by
   * their place on the keyboard, so key 'N' matches the code KeyN under a Russian layout too.
   */
  handleModalKey(event: KeyboardEvent): void {
    const { onEnter, onEscape, buttons } = this.modalHandlers;
    const focused = document.activeElement;
    if (event.key === 'Escape') (onEscape ?? (() => this.closeModal()))();
    else if (event.key === 'Enter' && !(focused instanceof HTMLButtonElement)) onEnter?.();
    else if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') this.focusNextButton();
    else buttons?.find(({ key }) => key && event.code === `Key${key}`)?.act();
  }

  /**
   * Both arrows go forward and round: from the last of four, (3 + 1) % 4 is 0, and with no button
   * focused -1 + 1 is 0 as well. Without buttons the index is NaN and nothing happens.
   */
  private focusNextButton(): void {
    const buttons = [...(this.currentModal?.querySelectorAll('button') ?? [])];
    buttons[(buttons.indexOf(document.activeElement as HTMLButtonElement) + 1) % buttons.length]?.focus();
  }

  private handleFailureKey(key: string): void {
    if (key === 'Enter') this.startPost();
    else if (key === 'Delete' || key === 'Del' || key === 'F2') this.interruptPostForSetup();
  }

  private handlePostKey(event: KeyboardEvent): void {
    const actions: Record<string, () => unknown> = {
      Delete: () => this.interruptPostForSetup(),
      Del: () => this.interruptPostForSetup(),
      // Tied to isWaiting because a second runStages beside a pending timer would make two chains
      // step the same stages.
      F1: () => this.isWaiting && this.runStages(),
      F2: () => this.interruptPostForSetup(),
      Escape: () => this.skipMemoryTest(),
      ' ': () => this.finishPostInstantly(),
      Enter: () => this.finishPostInstantly(),
      F8: () => this.openStartupMenu(),
    };
    if (!Object.hasOwn(actions, event.key)) return;
    event.preventDefault();
    actions[event.key]?.();
  }

  /**
   * The stop keeps the self-test from finishing beneath the menu and calling the callback as well.
   * Without a device or a menu the key is ignored and the test goes on.
   */
  private openStartupMenu(): void {
    if (!window.openOrvaneStartupMenu || !this.resolveBootDevice().device) return;
    this.stopPost();
    window.openOrvaneStartupMenu();
  }
}

export const biosEngine = new BiosEngine();

declare global {
  interface Window {
    biosEngine: BiosEngine;
  }
}
// Lets code that does not import the module reach the same engine.
window.biosEngine = biosEngine;
