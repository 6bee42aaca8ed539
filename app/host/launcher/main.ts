import '../../css/base.css';
import '../../css/controls.css';
import '../../css/windows.css';
import './launcher.css';
import { voyant } from '../../js/shell/icons/voyant.ts';
import { addIcons } from '../../js/shell/icons.ts';
import type { FeedTexts, Pair } from '../update/texts.ts';
import type { DownloadProgress } from '../update/updater.ts';
import { ask } from './boxes.ts';
import type { LauncherBridge, StartRecord, Summary } from './host.ts';
import { language, say, setLanguage } from './language.ts';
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
import { NewsBox } from './news-box.ts';
import { openSettings } from './settings.ts';
import { createSpeedometer } from './speed.ts';
import { StateBox } from './state-box.ts';
import {
  afterUpdateNote,
  applying,
  checkIsOff,
  downloaded,
  downloading,
  failed,
  fromSource,
  installedLine,
  noSpace,
  nothing,
  paused,
  restarting,
  returning,
  type View,
  viewOfCheck,
  warningText,
} from './states.ts';

addIcons({ voyant });

/** The launcher's page: the state of the installation above, releases and news below. */
class LauncherPage {
  private readonly host: LauncherBridge;
  private readonly start: StartRecord;
  private readonly news: NewsBox;
  private readonly state = new StateBox();
  private texts: FeedTexts;
  private offered: string | undefined;
  private checkedAt: number;
  private lastCheck: Summary | undefined;
  /** What closing the window means at this moment. */
  private busy: 'no' | 'check' | 'download' | 'apply' = 'no';
  /** What the user wants of the running download. */
  private wish: 'go on' | 'pause' | 'cancel' = 'go on';
  /** Whether the user leaves while it runs: asked, and perhaps not answered yet. */
  private isLeaving: Promise<boolean> = Promise.resolve(false);
  private measure = createSpeedometer();
  private shown: { view: View; buttons: readonly ButtonPlan[] } | undefined;

  private readonly boxes = document.getElementById('boxes')!;
  private readonly page = document.getElementById('launcher')!;
  private readonly leftPane = make('div', { className: 'status-pane' });
  private readonly footer = make('div', { className: 'dialog-buttons launcher-footer' });

  constructor(host: LauncherBridge, start: StartRecord) {
    this.host = host;
    this.start = start;
    this.news = new NewsBox(host, start);
    this.texts = start.settings.cache;
    this.checkedAt = start.settings.checkedAt;
  }

  async begin() {
    listenForKeys(this.page, this.boxes);
    this.host.onProgress((progress) => this.showProgress(progress));
    this.build();
    const { local, dev, settings } = this.start;
    const head = installedLine(local?.version);
    if (dev) this.show({ head, line: fromSource });
    else if (!settings.checkOnStart) {
      const view = {
        head,
        line: checkIsOff,
        sub: afterUpdateNote(this.start),
        warning: warningText(this.start, false),
      };
      this.show(view, [this.checkButton(['Проверить', 'Check'])]);
    }
    await this.host.ready();
    if (!dev && settings.checkOnStart) await this.check();
  }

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
        group(['Состояние', 'Status'], this.state.element),
        group(['Что нового', "What's new"], this.news.element),
        this.footer,
      ),
      make('div', { className: 'status-bar' }, this.leftPane, this.news.unread),
    );
    this.showNews();
  }

  /** Fills the state group, the buttons below, and remembers both for a change of the language. */
  private show(view: View, buttons: readonly ButtonPlan[] = []) {
    this.shown = { view, buttons };
    this.state.show(view, buttons);
    const isDefault = !buttons.some((button) => button.isDefault);
    this.footer.replaceChildren(
      // Whoever cannot read this page must still find the way to one that they can.
      makeButton({
        label: ['English', 'Русский'],
        key: ['g', 'к'],
        act: () => this.speak(language() === 'en' ? 'ru' : 'en'),
      }),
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

  private showNews() {
    this.news.show(this.texts, this.offered);
    const parts = [
      ...(this.start.settings.channel === 'test' ? [say(['Канал: test', 'Channel: test'])] : []),
      ...(this.checkedAt ? [say(this.checkedText())] : []),
    ];
    this.leftPane.textContent = parts.join(' · ') || say(installedLine(this.start.local?.version));
  }

  private checkedText(): Pair {
    const time = new Date(this.checkedAt).toLocaleTimeString('ru-RU', { hour: '2-digit', minute: '2-digit' });
    const isToday = new Date(this.checkedAt).toDateString() === new Date().toDateString();
    if (isToday) return [`Проверено сегодня в ${time}`, `Checked today at ${time}`];
    const date = dateText(this.checkedAt);
    return [`Проверено ${date} ${time}`, `Checked ${date} ${time}`];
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
    this.showNews();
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
    this.show(downloading, [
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
    if (result.space) {
      const again: ButtonPlan = { label: ['Повторить', 'Retry'], key: ['п', 'r'], act: () => this.update() };
      return this.show(noSpace(result.space, this.start.local?.version), [again]);
    }
    if (result.error) return this.showError(result.error);
    return this.start.running ? this.showReady() : this.apply();
  }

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

  private showProgress({ done, total, filesDone, files }: DownloadProgress) {
    if (this.busy !== 'download' || !this.shown) return;
    const sub = this.measure(done, total, performance.now());
    const count: Pair = [`${filesDone} из ${files}`, `${filesDone} of ${files}`];
    this.shown = { ...this.shown, view: { ...this.shown.view, progress: total ? done / total : 1, count, sub } };
    this.state.move(this.shown.view);
  }

  private showPaused() {
    this.show(paused, [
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
    const install: ButtonPlan = {
      label: ['Установить', 'Install'],
      key: ['у', 'i'],
      isDefault: true,
      act: () => this.apply(),
    };
    this.show(downloaded, [install]);
  }

  private showError(error: NonNullable<Summary['error']>) {
    this.show(failed(error, this.start.local?.version), [this.checkButton(['Повторить', 'Retry'], ['п', 'r'])]);
  }

  private async apply() {
    this.busy = 'apply';
    this.show(applying);
    const result = await this.host.apply({ start: this.state.startsAfterwards && this.lastCheck?.state !== 'repair' });
    if (result.ok) return this.show(restarting);
    this.busy = 'no';
    this.showError(result.error!);
  }

  private async openSettings() {
    const { channel } = this.start.settings;
    const chosen = await openSettings(this.boxes, this.host, this.start);
    if (chosen?.rollback) return this.rollBack();
    if (!chosen) return;
    this.start.settings.channel = chosen.channel;
    this.start.settings.checkOnStart = chosen.checkOnStart;
    this.speak(chosen.language);
    if (chosen.channel !== channel) await this.check();
  }

  private speak(chosen: string) {
    setLanguage(chosen);
    this.build();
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
    this.show(returning);
    const result = await this.host.rollback();
    if (result.ok) return this.show(restarting);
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
