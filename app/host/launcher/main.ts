import '../../css/base.css';
import '../../css/controls.css';
import '../../css/windows.css';
import './launcher.css';
import { voyant } from '../../js/shell/icons/voyant.ts';
import { addIcons } from '../../js/shell/icons.ts';
import type { FeedTexts, Pair } from '../update/texts.ts';
import { ask } from './boxes.ts';
import { chooseFirst, type Entry, listEntries } from './entries.ts';
import { type FeedHooks, showList, showText, stepThrough } from './feed.ts';
import type { LauncherBridge, StartRecord, Summary } from './host.ts';
import { language, say } from './language.ts';
import {
  type ButtonPlan,
  dateText,
  focusDefault,
  listenForKeys,
  make,
  makeButton,
  picture,
  titleButton,
} from './make.ts';
import { openSettings } from './settings.ts';
import { createSpeedometer, sizeText } from './speed.ts';
import {
  afterUpdateNote,
  errorText,
  installedLine,
  nothing,
  playInstalled,
  type View,
  viewOfCheck,
  warningText,
} from './states.ts';

addIcons({ voyant });

/** The launcher's page: the state of the installation above, releases and news below. */
class LauncherPage {
  private readonly host: LauncherBridge;
  private readonly start: StartRecord;
  private readonly read: Set<string>;
  private texts: FeedTexts;
  private entries: Entry[] = [];
  private selected: Entry | undefined;
  /** The user went to an entry; until then the most interesting one is shown. */
  private hasChosen = false;
  private offered: string | undefined;
  private checkedAt: number;
  private lastCheck: Summary | undefined;
  private startAfterwards = true;
  /** What closing the window means at this moment. */
  private busy: 'no' | 'check' | 'download' | 'apply' = 'no';
  /** What the user wants of the running download. */
  private wish: 'go on' | 'pause' | 'cancel' = 'go on';
  /** Whether the user leaves while it runs: asked, and perhaps not answered yet. */
  private isLeaving: Promise<boolean> = Promise.resolve(false);
  private shown: { view: View; buttons: readonly ButtonPlan[] } | undefined;

  private readonly boxes = document.getElementById('boxes')!;
  private readonly page = document.getElementById('launcher')!;
  private readonly stateBox = make('div', { className: 'launcher-state' });
  private readonly list = make('div', { className: 'sunken launcher-list', tabIndex: 0, role: 'listbox' });
  private readonly text = make('div', { className: 'sunken launcher-text', tabIndex: 0 });
  private readonly leftPane = make('div', { className: 'status-pane' });
  private readonly rightPane = make('div', { className: 'status-pane launcher-unread' });
  private readonly footer = make('div', { className: 'dialog-buttons launcher-footer' });

  constructor(host: LauncherBridge, start: StartRecord) {
    this.host = host;
    this.start = start;
    this.read = new Set(start.settings.read);
    this.texts = start.settings.cache;
    this.checkedAt = start.settings.checkedAt;
  }

  async begin() {
    listenForKeys(this.page, this.boxes);
    this.list.addEventListener('keydown', (event) => {
      const target = stepThrough(this.entries, this.selected, event.key);
      if (!target) return;
      event.preventDefault();
      this.choose(target);
    });
    this.host.onProgress((progress) => this.showProgress(progress));
    this.build();
    this.fillFeed();
    const { local, dev, settings } = this.start;
    const note = afterUpdateNote(this.start);
    const warning = warningText(this.start, false);
    if (dev) {
      const line: Pair = [
        'Обновления не проверяются: Orvane собрана из исходных текстов.',
        'Updates are not checked: Orvane was built from source.',
      ];
      this.show({ head: installedLine(local?.version), line });
    } else if (!settings.checkOnStart) {
      const line: Pair = ['Проверка обновлений при запуске выключена.', 'Update check on start is off.'];
      this.show({ head: installedLine(local?.version), line, sub: note, warning }, [
        this.checkButton(['Проверить', 'Check']),
      ]);
    }
    await this.host.ready();
    if (!dev && settings.checkOnStart) await this.check();
  }

  private readonly hooks: FeedHooks = {
    read: new Set(),
    select: (entry) => this.choose(entry),
    openUrl: (address) => void this.host.openUrl(address),
  };

  private build() {
    document.documentElement.lang = language();
    const group = (legend: Pair, ...contents: Node[]) =>
      make('fieldset', { className: 'group' }, make('legend', {}, say(legend)), ...contents);
    this.page.className = 'win-window active launcher';
    this.page.replaceChildren(
      make(
        'div',
        { className: 'win-titlebar' },
        make('span', { className: 'win-titlebar-icon' }, picture('start-logo', 16)),
        make('span', { className: 'win-titlebar-title' }, 'Quorvex Orvane'),
        titleButton('minimize', ['Свернуть', 'Minimize'], () => this.host.minimize()),
        titleButton('close', ['Закрыть', 'Close'], () => this.close()),
      ),
      make(
        'div',
        { className: 'launcher-body' },
        group(['Состояние', 'Status'], this.stateBox),
        group(['Что нового', "What's new"], make('div', { className: 'launcher-feed' }, this.list, this.text)),
        this.footer,
      ),
      make('div', { className: 'status-bar' }, this.leftPane, this.rightPane),
    );
  }

  /** Fills the state group, the buttons below, and remembers both for a change of the language. */
  private show(view: View, buttons: readonly ButtonPlan[] = []) {
    this.shown = { view, buttons };
    const line = (className: string, pair: Pair | undefined) =>
      make('p', { className, textContent: say(pair ?? nothing) });
    const bar = make('div', { className: 'progress' }, make('div', { className: 'progress-bar' }));
    const progress = make(
      'div',
      { className: 'launcher-progress' },
      bar,
      make('span', { className: 'launcher-count' }),
    );
    progress.hidden = view.progress === undefined;
    const row = make('div', { className: 'launcher-buttons' }, ...buttons.map(makeButton));
    if (view.offersStart) row.prepend(this.startBox());
    this.stateBox.replaceChildren(
      make('div', { className: 'launcher-icon' }, this.stateIcon(view)),
      make(
        'div',
        { className: 'launcher-lines' },
        line('launcher-head', view.head),
        line('', view.line),
        progress,
        line('launcher-sub', view.sub),
        ...(view.warning ? [line('launcher-warning', view.warning)] : []),
      ),
      row,
    );
    this.moveBar(view);
    const isDefault = !buttons.some((button) => button.isDefault);
    this.footer.replaceChildren(
      makeButton({
        label: ['Настройки...', 'Settings...'],
        key: ['н', 's'],
        disabled: this.busy !== 'no',
        act: () => this.openSettings(),
      }),
      makeButton({
        label: ['Запустить Orvane', 'Run Orvane'],
        key: ['з', 'o'],
        isDefault,
        disabled: view.locksStart ?? false,
        act: () => this.run(),
      }),
    );
    if (!document.activeElement?.closest('.launcher-feed')) focusDefault(this.page);
  }

  private moveBar({ progress = 0, count, sub }: View) {
    const find = (selector: string) => this.stateBox.querySelector<HTMLElement>(selector)!;
    find('.progress-bar').style.width = `${progress * 100}%`;
    find('.launcher-count').textContent = say(count ?? nothing);
    find('.launcher-sub').textContent = say(sub ?? nothing);
  }

  private stateIcon({ icon }: View): Node {
    if (icon !== 'download') return picture(icon ?? 'orvane-update');
    return make(
      'div',
      { className: 'launcher-flight' },
      picture('voyant'),
      make('span', { className: 'launcher-sheet' }, picture('file-txt', 16)),
      picture('folder'),
    );
  }

  private startBox() {
    const box = make('input', { type: 'checkbox', checked: this.startAfterwards });
    box.addEventListener('change', () => {
      this.startAfterwards = box.checked;
    });
    const label = say(['Запустить Orvane после установки', 'Run Orvane after installing']);
    return make('label', { className: 'checkbox' }, box, label);
  }

  private fillFeed() {
    const { local, after, settings } = this.start;
    this.entries = listEntries(this.texts, local?.version, this.offered);
    const known = this.entries.find(({ id }) => id === this.selected?.id);
    const first =
      (this.hasChosen ? known : undefined) ??
      chooseFirst(this.entries, {
        read: new Set(settings.read),
        installed: local?.version,
        justInstalled: after?.version,
      });
    this.select(first);
    const parts = [
      ...(settings.channel === 'test' ? [say(['Канал: test', 'Channel: test'])] : []),
      ...(this.checkedAt ? [say(this.checkedText())] : []),
    ];
    this.leftPane.textContent = parts.join(' · ') || say(installedLine(local?.version));
  }

  private checkedText(): Pair {
    const time = new Date(this.checkedAt).toLocaleTimeString('ru-RU', { hour: '2-digit', minute: '2-digit' });
    const isToday = new Date(this.checkedAt).toDateString() === new Date().toDateString();
    if (isToday) return [`Проверено сегодня в ${time}`, `Checked today at ${time}`];
    const date = dateText(this.checkedAt);
    return [`Проверено ${date} ${time}`, `Checked ${date} ${time}`];
  }

  private choose(entry: Entry) {
    this.hasChosen = true;
    this.select(entry);
  }

  private select(entry: Entry | undefined) {
    this.selected = entry;
    if (entry && !this.read.has(entry.id)) {
      this.read.add(entry.id);
      void this.host.read([entry.id]);
    }
    const hooks = { ...this.hooks, read: this.read };
    showList(this.list, this.entries, entry, hooks);
    showText(this.text, entry, hooks);
    const unread = this.entries.filter(({ id }) => !this.read.has(id)).length;
    this.rightPane.textContent = unread ? say([`Не прочитано: ${unread}`, `Unread: ${unread}`]) : '';
  }

  private checkButton(label: Pair, key: Pair = ['п', 'c']): ButtonPlan {
    return { label, key, act: () => this.check() };
  }

  private async check() {
    this.busy = 'check';
    this.show({
      head: ['Проверяем обновления...', 'Checking for updates...'],
      line: installedLine(this.start.local?.version),
      sub: afterUpdateNote(this.start),
    });
    const found = await this.host.check();
    this.busy = 'no';
    this.lastCheck = found;
    this.texts = found.cache;
    this.checkedAt = found.checkedAt;
    this.offered = found.remote?.version;
    this.fillFeed();
    this.showCheck(found);
  }

  private showCheck(found: Summary) {
    const view = {
      ...viewOfCheck(found, afterUpdateNote(this.start)),
      warning: warningText(this.start, found.plan !== null),
    };
    if (found.error) return this.show(view, [this.checkButton(['Повторить', 'Retry'], ['п', 'r'])]);
    if (!found.plan) return this.show(view, [this.checkButton(['Проверить', 'Check'])]);
    const isRepair = found.state === 'repair';
    const label: Pair = isRepair ? ['Исправить', 'Repair'] : ['Обновить', 'Update'];
    this.show(view, [{ label, key: isRepair ? ['и', 'e'] : ['о', 'u'], isDefault: true, act: () => this.update() }]);
  }

  private async update() {
    this.busy = 'download';
    this.isLeaving = Promise.resolve(false);
    this.measure = createSpeedometer();
    this.show({ icon: 'download', head: ['Загружаем обновление...', 'Downloading the update...'], progress: 0 }, [
      { label: ['Пауза', 'Pause'], key: ['п', 'p'], act: () => this.pause() },
      { label: ['Отмена', 'Cancel'], key: ['о', 'c'], act: () => this.cancel() },
    ]);
    const result = await this.host.download();
    // It may have ended just before the user stopped it, and then nothing is installed either.
    const isLeaving = await this.isLeaving;
    this.busy = 'no';
    const wish = this.takeWish();
    if (wish === 'cancel') return this.showCheck(this.lastCheck!);
    if (wish === 'pause' || isLeaving || result.stopped) return this.showPaused();
    if (result.space) return this.showNoSpace(result.space);
    if (result.error) return this.showError(result.error);
    return this.start.running ? this.showReady() : this.apply();
  }
  private measure = createSpeedometer();

  private takeWish() {
    const { wish } = this;
    this.wish = 'go on';
    return wish;
  }

  private pause() {
    this.wish = 'pause';
    return this.host.pause();
  }

  private cancel() {
    this.wish = 'cancel';
    return this.host.cancel();
  }

  private showProgress({
    done,
    total,
    filesDone,
    files,
  }: {
    done: number;
    total: number;
    filesDone: number;
    files: number;
  }) {
    if (this.busy !== 'download' || !this.shown) return;
    const sub = this.measure(done, total, performance.now());
    const count: Pair = [`${filesDone} из ${files}`, `${filesDone} of ${files}`];
    this.shown = { ...this.shown, view: { ...this.shown.view, progress: total ? done / total : 1, count, sub } };
    this.moveBar(this.shown.view);
  }

  private showPaused() {
    const line: Pair = ['Скачанное сохранено.', 'What was downloaded is kept.'];
    this.show({ head: ['Загрузка приостановлена', 'The download is paused'], line, offersStart: true }, [
      { label: ['Продолжить', 'Continue'], key: ['п', 'u'], isDefault: true, act: () => this.update() },
      { label: ['Отмена', 'Cancel'], key: ['о', 'c'], act: () => this.forget() },
    ]);
  }

  /** What was downloaded is thrown away. */
  private async forget() {
    await this.host.cancel();
    this.showCheck(this.lastCheck!);
  }

  /** The user may have gone back to work meanwhile: the machine is not switched off under their hands. */
  private showReady() {
    const line: Pair = [
      'Сохраните работу в машине: для установки она перезапустится.',
      'Save your work in the machine: installing restarts it.',
    ];
    this.show({ head: ['Обновление загружено', 'The update is downloaded'], line, offersStart: true }, [
      { label: ['Установить', 'Install'], key: ['у', 'i'], isDefault: true, act: () => this.apply() },
    ]);
  }

  private showNoSpace({ need, free }: { need: number; free: number }) {
    const [[needRu, needEn], [freeRu, freeEn]] = [sizeText(need), sizeText(free)];
    this.show(
      {
        icon: 'warning',
        head: ['Не хватает места на диске', 'There is not enough disk space'],
        line: [`Нужно ${needRu}, свободно ${freeRu}.`, `${needEn} is needed, ${freeEn} is free.`],
        sub: playInstalled(this.start.local?.version),
      },
      [{ label: ['Повторить', 'Retry'], key: ['п', 'r'], act: () => this.update() }],
    );
  }

  private showError(error: NonNullable<Summary['error']>) {
    const view: View = { icon: 'error', head: errorText(error), line: playInstalled(this.start.local?.version) };
    const detail: Pair | undefined = view.head[0].includes(error.message) ? undefined : [error.message, error.message];
    this.show({ ...view, sub: detail }, [this.checkButton(['Повторить', 'Retry'], ['п', 'r'])]);
  }

  private async apply() {
    this.busy = 'apply';
    this.show({
      head: ['Устанавливаем файлы...', 'Installing files...'],
      line: [
        'Не выключайте компьютер. Это займёт несколько секунд.',
        'Do not turn off the computer. This takes a few seconds.',
      ],
      progress: 0,
      locksStart: true,
    });
    const result = await this.host.apply({ start: this.startAfterwards && this.lastCheck?.state !== 'repair' });
    if (result.ok) return this.showRestart();
    this.busy = 'no';
    this.showError(result.error!);
  }

  private showRestart() {
    this.show({
      head: ['Готово. Перезапускаем Orvane...', 'Done. Restarting Orvane...'],
      progress: 1,
      locksStart: true,
    });
  }

  private async openSettings() {
    const { channel } = this.start.settings;
    const chosen = await openSettings(this.boxes, this.host, this.start);
    if (chosen?.rollback) return this.rollBack();
    if (!chosen) return;
    this.start.settings.channel = chosen.channel;
    this.start.settings.checkOnStart = chosen.checkOnStart;
    this.build();
    this.fillFeed();
    if (chosen.channel !== channel) return this.check();
    if (this.shown) this.show(this.shown.view, this.shown.buttons);
  }

  private async rollBack() {
    const { previous, running } = this.start;
    const [saveRu, saveEn] = running
      ? [
          ' Сначала сохраните работу в машине: она перезапустится.',
          ' Save your work in the machine first: it restarts.',
        ]
      : nothing;
    const isSure = await ask(this.boxes, [
      `Вернуться к версии ${previous}? Ваши файлы и сохранённые игры останутся.${saveRu}`,
      `Return to version ${previous}? Your files and saved games stay.${saveEn}`,
    ]);
    if (!isSure) return;
    this.busy = 'apply';
    this.show({
      head: ['Возвращаем прежнюю версию...', 'Returning to the earlier version...'],
      progress: 0,
      locksStart: true,
    });
    const result = await this.host.rollback();
    if (result.ok) return this.showRestart();
    this.busy = 'no';
    this.showError(result.error!);
  }

  /** Asks first when that would stop a download. */
  private async mayLeave(): Promise<boolean> {
    if (this.busy !== 'download') return this.busy !== 'apply';
    this.isLeaving = ask(this.boxes, [
      'Прервать загрузку? Скачанное сохранится, продолжить можно при следующем запуске.',
      'Stop the download? Downloaded parts are kept, you can continue next time.',
    ]);
    const isLeaving = await this.isLeaving;
    if (isLeaving) await this.host.pause();
    return isLeaving;
  }

  private async run() {
    if (await this.mayLeave()) await this.host.start();
  }

  private async close() {
    if (await this.mayLeave()) await this.host.close();
  }
}

const host = window.orvaneLauncher;
if (host) await new LauncherPage(host, await host.init()).begin();
else location.replace('../'); // An ordinary browser has no launcher: it goes to the desktop.
