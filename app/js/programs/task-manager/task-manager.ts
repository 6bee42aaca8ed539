/*
 * Keeps the state of the task manager and works out its figures. The window sets the pace by
 * calling updateMetrics, which adds up the load of the processes, mixes in the user's recent
 * activity and some chance, records the results and calls onFigures. Commands such as
 * toggleService change the state, carry it over to the sound or the network, and report through
 * onServices. The three callbacks are optional, so all of this works without a window.
 */
import { ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { memoryMegabytes } from '#shell/machine-facts.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { backgroundProcesses, cpuAt, type Process, resolveExeForWindow } from './processes.ts';
import { createServices, type Service } from './services.ts';
import { startAllAgain } from './system-programs.ts';

/** Kilobytes. */
export const memoryTotal = memoryMegabytes * 1024;
/**
 * Samples kept in each history: a minute's worth at normal speed, half of that at high speed.
 */
export const historyLength = 60;

export const optionsKey = 'orvane_task_manager';
const usual = { page: 0, speed: 'speedNormal', showAllUsers: true };

/** Keeps the figures of the machine, whether its window is open or not. */
export class AppTaskManager {
  readonly winId = 'app_task_manager';
  /**
   * Keyed by pid. The overrides aren't among the stored options, so they last as long as this
   * object.
   */
  readonly priorityOverrides: Record<string, string> = {};
  /** What the window looked like last. */
  private readonly options = readStored(optionsKey, usual);
  /**
   * Fields are set in the order they are written, so the options must be read above these three
   * lines.
   */
  showAllUsers = this.options.showAllUsers;
  page = this.options.page;
  speed = this.options.speed;
  /** How busy the user's hands were lately. */
  mouseActivity = 0;
  readonly services: Service[] = createServices();
  currentCpu = 0;
  currentMem = 0;
  readonly cpuHistory: number[] = [];
  readonly memHistory: number[] = [];
  readonly netHistory: number[] = [];
  selectedProcPid: number | null = null;
  /** What the open window does after each change of these figures. */
  onFigures: (() => void) | undefined;
  onProcesses: (() => void) | undefined;
  onServices: (() => void) | undefined;
  /**
   * The traffic total at the last update, from which the next one takes its difference.
   */
  private received = 0;

  constructor() {
    // Capture lets these listeners see events that an inner element stops. Passive rules out
    // preventDefault, which is why the listener for the key combination is added without it.
    const passive = { passive: true, capture: true };
    window.addEventListener('mousemove', () => this.raiseActivity(0.8, 12), passive);
    window.addEventListener('keydown', () => this.raiseActivity(1.2, 15), passive);
    window.addEventListener('keydown', (event) => {
      const isDelete = event.key === 'Delete' || event.key === 'Del';
      // Ctrl+Alt+Delete or Ctrl+Shift+Escape.
      const isCall = event.ctrlKey && ((event.altKey && isDelete) || (event.shiftKey && event.key === 'Escape'));
      if (!isCall) return;
      event.preventDefault();
      void this.open();
    });
  }

  keepOptions(): void {
    const { page, speed, showAllUsers } = this;
    writeStored(optionsKey, { page, speed, showAllUsers });
  }

  private raiseActivity(by: number, most: number): void {
    // With the mouse's limit of 12, a move at 11.6 gives 12 and not 12.4.
    this.mouseActivity = Math.min(most, this.mouseActivity + by);
  }

  async open(): Promise<void> {
    // The window's code is loaded at the first call; later calls get the same module again.
    (await import('./window.ts')).openTaskManager(this);
  }

  get bytesSent(): number {
    return window.appDialUp?.bytesSent ?? 0;
  }
  get bytesRecv(): number {
    return window.appDialUp?.bytesRecv ?? 0;
  }

  getWindowProcesses(): Process[] {
    const windows = [...winManager.windows.values()].filter(({ id }) => id !== this.winId);
    return windows.map((each) => {
      const { pid, imageName, cpu, mem, priority: usual = 'Normal' } = resolveExeForWindow(each);
      const priority = ownValue(this.priorityOverrides, String(pid)) ?? usual;
      return {
        pid,
        imageName,
        cpu: cpuAt(cpu, priority),
        mem,
        priority,
        user: 'User',
        windowId: each.id,
        windowTitle: each.title,
        icon: each.icon || 'application',
      };
    });
  }

  /**
   * Found once and kept, so it must stay below services, and the objects in that list must be
   * changed in place, never exchanged.
   */
  private readonly soundService = this.services.find(({ id }) => id === 'Tonewell');

  /** The sound card's driver runs as long as its service does. */
  getBackgroundProcesses(): Process[] {
    return backgroundProcesses().flatMap((each) => {
      if (each.imageName !== 'sound.drv') return [each];
      // Ending the driver stops its service and does not go through endProgram. Otherwise the name
      // would stay among the ended ones, and starting the service would not bring the driver back.
      const end = () => this.toggleService('Tonewell', false);
      return this.soundService?.status === 'Running' ? [{ ...each, end }] : [];
    });
  }

  /** Whoever turns the sound on by its own switch has started the service. */
  private followSound(): void {
    // The comparison with false also leaves the service alone when there is no sound system.
    if (this.soundService?.status !== 'Stopped' || window.soundSys?.muted !== false) return;
    // Set directly, since toggleService would also play the click and set the sound once more.
    this.soundService.status = 'Running';
    this.onServices?.();
  }

  getAllProcesses(): Process[] {
    const background = this.getBackgroundProcesses().map((each) => {
      // Only the priority is overridden here; the processor share of a background process stays
      // unscaled.
      const priority = ownValue(this.priorityOverrides, String(each.pid)) ?? each.priority;
      return { ...each, priority };
    });
    const all = [...background, ...this.getWindowProcesses()];
    return this.showAllUsers ? all : all.filter(({ user }) => user === 'User');
  }

  formatPriority(priority: string): string {
    const key = `taskmgr.priority${priority}`;
    const text = t(key);
    // A key that comes back unchanged counts as having no text, and the priority's own name is
    // shown.
    return text === key ? priority : text;
  }

  toggleService(id: string, isStarted: boolean): void {
    const service = this.services.find((each) => each.id === id);
    if (!service) return;
    service.status = isStarted ? 'Running' : 'Stopped';
    if (id === 'Tonewell') window.soundSys?.setMuted(!isStarted, false);
    if (id === 'Orvanet' && window.OrvanetShell) window.OrvanetShell.isRunning = isStarted;
    if (id === '21CM' && isStarted) callOut();
    window.soundSys?.playClick();
    this.onServices?.();
  }

  /** A machine that starts again begins with everything it had; the sound as loud as the user has left it. */
  startAgain(): void {
    // Must come before the loop, which sets the service to running and would hide that the sound
    // had been stopped.
    if (this.soundService?.status === 'Stopped') {
      window.soundSys?.setMuted(readStored('orvane_sound', { muted: false }).muted, false);
    }
    for (const service of createServices()) {
      const known = this.services.find(({ id }) => id === service.id);
      if (known) known.status = service.status;
    }
    if (window.OrvanetShell) window.OrvanetShell.isRunning = true;
    startAllAgain();
  }

  renderProcessTableRows(): void {
    this.onProcesses?.();
  }

  /** Works out the figures of this moment; the window calls it at its own pace. */
  updateMetrics(): void {
    this.followSound();
    const isAllShown = this.showAllUsers;
    // Processes hidden by the option still use the machine, so the filter is off for the sum and
    // put back right after.
    this.showAllUsers = true;
    const processes = this.getAllProcesses();
    this.showAllUsers = isAllShown;
    const busy = processes.reduce((sum, { cpu }) => sum + cpu, 0);
    const jitter = Math.random() * 3;
    // Held between 1 and 100. With a busy sum of 10, an activity of 5 and both random numbers at
    // 0.5, this is 10 + 7 + 1.5, rounded to 19.
    this.currentCpu = Math.max(
      1,
      Math.min(100, Math.round(busy * (0.75 + Math.random() * 0.5) + this.mouseActivity * 1.4 + jitter)),
    );
    // Activity fades with each update, not with time: 10 becomes 6, then 3.6.
    this.mouseActivity *= 0.6;
    const used = processes.reduce((sum, { mem }) => sum + mem, 0);
    this.currentMem = Math.min(memoryTotal, 14_200 + used);
    const received = this.bytesRecv + this.bytesSent;
    record(this.cpuHistory, this.currentCpu);
    record(this.memHistory, this.currentMem);
    // Traffic since the last update. If the counters have begun again the difference is negative
    // and counts as 0.
    record(this.netHistory, Math.max(0, received - this.received));
    this.received = received;
    this.onFigures?.();
  }
}

/** Three short, one long. Nobody has answered yet. */
function callOut(): void {
  // The tones start 600, 880, 1160 and 1440 milliseconds after the call.
  [0.12, 0.12, 0.12, 0.5].forEach((duration, index) => {
    setTimeout(() => window.soundSys?.playTestTone(1420, duration), 600 + index * 280);
  });
}

function record(history: number[], value: number): void {
  history.push(value);
  // One value comes in at a time, so dropping one is enough to keep the limit.
  if (history.length > historyLength) history.shift();
}
