/*
 * Turns events of the simulated machine into what the assistant says or does. Hooks receive an
 * event, check whether it may speak, build a text in one or two languages and hand it to remark or
 * appPinnet.speak; effects, installs, pets and power are delegated to helpers. Instance fields
 * remember the last hour, year and game lists and which one-time lines are spent, so a repeated
 * event does not repeat them. tick has to be called repeatedly for the time-based lines, and
 * watchGames has to run before purchases, installs and the letter in the bin are noticed.
 */
import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { Lifetime } from '#lib/lifetime.ts';
import type { GameManager } from '#shell/catalogue.ts';
import { vfs } from '#shell/files.ts';
import type { PowerSettings } from '#shell/neighbours/control-panel.ts';
import type { PingleContact } from '#shell/neighbours/pingle.ts';
import type { PinnetSystemHooks, Reaction } from '#shell/neighbours/pinnet.ts';
import { siteHosts } from '#shell/sites/hosts.ts';
import { inLanguage } from '#shell/texts.ts';
import { isHeard, mayRemark, remark } from '../hooks.ts';
import { officeGame } from '../office-games.ts';
import { appPinnet } from '../pinnet.ts';
import { hourText, specialDay } from '../system/calendar.ts';
import { type EffectChanges, effectsReaction } from '../system/effects.ts';
import { sayBought, sayComponents, sayInstalled, sayRemoved } from '../system/installs.ts';
import { blushFor, hearPurring, lookForSheep, welcomeCat } from '../system/pets.ts';
import { powerHelp, powerReaction } from '../system/power.ts';
import { letterName } from '../talk/story.ts';

/**
 * The id links this entry to later status changes and messages, and statusNote doubles as the note
 * shown while the assistant is on screen.
 */
const contact: PingleContact = {
  id: 'pinnet',
  nick: 'Pinnet',
  uin: '199898',
  name: 'Pinnet',
  email: `pinnet@${siteHosts.pinnet}`,
  city: 'Brennhold',
  country: 'США',
  age: '2',
  gender: 'Скрепка',
  interests: 'Письма, Ctrl+S, «Косынка», шляпы, Ретро-Викторина',
  status: 'online',
  statusNote: 'Справа внизу, у часов',
  group: 'Quorvex',
  unread: false,
  messages: [
    {
      sender: 'them',
      time: '09:00:00',
      text: 'Привет! Это Pinnet. Если меня не видно на рабочем столе, пишите сюда. Отвечаю быстрее, чем модем соединяется.',
    },
  ],
  replies: [],
};

/**
 * Milliseconds, so 900,000 is fifteen minutes. Exactly fifteen minutes already counts as long
 * enough.
 */
const remindsAfter = 900_000;

/**
 * Only the title is required. Without exePath a default path is shown, and without open the launch
 * button does nothing.
 */
type Game = { title: string; exePath?: string; open?: () => unknown };

/** What the assistant does when the machine around it changes. It speaks the language in use. */
export class PinnetSystem implements PinnetSystemHooks {
  /**
   * Set when the reminder from the tray goes out. Nothing in this class clears it.
   */
  trayPinged = false;
  /**
   * Undefined until watchGames has taken its first snapshot, which is also how that method knows
   * it has already run.
   */
  knownGames: Set<string> | undefined;
  knownPurchases: Set<string> | undefined;
  /**
   * Set after the first ordinary line about an emptied bin. Only the 'chaos' level speaks again
   * after that.
   */
  binLine = false;
  taskbarDialogSeen = false;
  /**
   * The last hour seen, whether or not it was announced. Undefined means no hour has been seen
   * yet.
   */
  clockChimeHour: number | undefined;
  private year: number | undefined;
  private readonly done = new Set<string>();
  private hasMissedLetter = false;

  /** True once for each key until the page is loaded again. */
  firstTimeThisSession(key: string): boolean {
    // The lookup has to come before the add, otherwise no key would ever count as new.
    const isNew = !this.done.has(key);
    this.done.add(key);
    return isNew;
  }

  // ── Its own process ──

  endTaskConfirmed(): void {
    // The kill is counted and saved before the process ends, so that the next launch can find it
    // through afterKillNode.
    const { pinnetTalk, appTaskManager } = window;
    if (pinnetTalk) {
      pinnetTalk.state.kills++;
      pinnetTalk.state.killedAt = Date.now();
      pinnetTalk.adjustAffinity(-1);
      pinnetTalk.saveState();
    }
    appPinnet.kill();
    if (!appTaskManager) return;
    // The selected process is the one that has just ended, so the selection is dropped before the
    // table is drawn again.
    appTaskManager.selectedProcPid = null;
    appTaskManager.renderProcessTableRows?.();
    appTaskManager.updateMetrics?.();
  }

  /**
   * Picks one opening by priority. A past kill comes first, then a disabled assistant being
   * started by hand, with a different line if the 'tessaryOff' flag is set. Otherwise it is an
   * ordinary return, except for 'ask', which plays nothing here.
   */
  onLaunched(reason: 'run' | 'tray' | 'ask' = 'run'): void {
    const talk = window.pinnetTalk;
    if (!talk) return;
    const afterKill = talk.afterKillNode();
    if (afterKill) talk.play(afterKill);
    else if (appPinnet.opt('enabled') === false)
      talk.play(talk.hasFlag('tessaryOff') ? 'backFromTessary' : 'backFromAutostart');
    else if (reason !== 'ask') talk.onShown();
  }

  /** Its contact in the messenger tells where it is. */
  syncPingle(): boolean {
    const pingle = window.appPingle;
    if (!pingle?.ensureContact) return false;
    // The contact is ensured before its status is set, so the status has an entry to belong to.
    // False above means there is no messenger able to take it.
    pingle.ensureContact(contact);
    pingle.setContactStatus?.(contact.id, ...this.pingleStatus());
    return true;
  }

  /**
   * The order of the pair matters, because syncPingle spreads it into the arguments of
   * setContactStatus. An ended process is offline even if the window still counts as visible,
   * since running is tested first.
   */
  pingleStatus(): [status: string, note: string] {
    if (!appPinnet.running) return ['offline', 'Снят с задачи'];
    return appPinnet.visible ? ['online', contact.statusNote] : ['away', 'В трее, у часов'];
  }

  // ── Time ──

  tick(): void {
    // The three checks are independent. Each keeps its own memory, so calling tick more often does
    // not make it say more.
    this.greetNewYear();
    this.chimeIfClockHidden();
    this.remindOfItself();
  }

  /** On New Year's Eve it promises to look at the calendar at midnight. */
  greetNewYear(now = new Date()): boolean {
    const year = now.getFullYear();
    const last = this.year;
    // Recorded before the return below, so the first call sets a starting point and a greeting
    // that remark declines is not tried again. Starting in 2021, the first call in 2022 greets and
    // later ones find the same year.
    this.year = year;
    if (last === undefined || last === year) return false;
    // Pairs of texts hold Russian first and English second.
    return remark(
      [
        `Полночь! Посмотрел в календарь: ${year}-й. Не 1900-й, лошадь отпускаю. С Новым годом!`,
        `Midnight! I have looked at the calendar: ${year}. Not 1900, the horse may go. Happy New Year!`,
      ],
      '🎆',
      12_000,
      [],
      { anim: 'congratulate' },
    );
  }

  /** Somebody must say what time it is. */
  chimeIfClockHidden(now = new Date()): boolean {
    const hour = now.getHours();
    const last = this.clockChimeHour;
    // Recorded even when the clock is visible or the assistant is hidden. An hour that passed in
    // silence is therefore gone: hiding the clock at 14:20, with 14 already seen, announces
    // nothing until 15.
    this.clockChimeHour = hour;
    const settings = window.taskbar?.settings;
    if (!settings || settings.showClock || last === undefined || last === hour || !isHeard()) return false;
    const [russian, english] = hourText(hour);
    // A function instead of a string, so the language is picked when the line is needed and not
    // when it is queued.
    const text = () =>
      inLanguage([
        `Тук-тук. Пробило ${russian}. Часы вы убрали, так что объявляю сам.`,
        `Knock knock. It is ${english}. You hid the clock, so I am announcing it myself.`,
      ]);
    // Whoever is being talked to hears it afterwards, as long as it is still true.
    appPinnet.whenBalloonFree(() => this.clockChimeHour === hour && appPinnet.speak(text, [], '🕐', 6000));
    // True means the line was queued, not that it was spoken. If the balloon becomes free only
    // after a later tick has recorded the next hour, the check in the callback drops it.
    return true;
  }

  private remindOfItself(): void {
    const { pinnetTalk, appPingle } = window;
    // A missing hiddenAt means there is no moment to count from. Without a messenger the flag
    // stays unset, so the reminder can still go out once one appears.
    if (this.trayPinged || !pinnetTalk?.hiddenAt || !appPingle?.receiveMessage) return;
    // The reminder is for an assistant that is running but out of sight. An ended process sends
    // nothing.
    if (!appPinnet.running || appPinnet.visible || Date.now() - pinnetTalk.hiddenAt < remindsAfter) return;
    this.trayPinged = true;
    appPingle.receiveMessage(
      contact.id,
      'Я тут, в трее, у часов. Ничего не надо, просто напоминаю. Щёлкните по скрепке, если что.',
    );
  }

  todayEvent(date = new Date()): string | undefined {
    return specialDay(date);
  }

  // ── The recycle bin ──

  onRecycleBinEmptied(items: readonly { name: string }[]): void {
    // Nothing happens while it is in the tray, not even the animation. On screen the animation
    // plays at any level of talk, because it comes before the check for silence.
    if (!appPinnet.visible) return;
    appPinnet.animate('trash');
    // Tested before isHeard, so the loss of its own letter is mentioned even when it has been told
    // to be quiet. This branch leaves binLine alone.
    if (items.some(({ name }) => name === letterName)) {
      appPinnet.speak('Письмо стёрто. Но я его сохранил. В себе. Ctrl+S.', [], '🫡', 9000);
      return;
    }
    // The count is said once: emptying 3 objects and later 5 announces only the 3, unless the
    // level is 'chaos'.
    const isSaid = this.binLine && appPinnet.annoyance !== 'chaos';
    if (!isHeard() || isSaid || items.length === 0) return;
    this.binLine = true;
    const text = `Корзина пуста! Удалено объектов: ${items.length}. Диск C: дышит свободнее.`;
    appPinnet.speak(text, [], '🗑️', 6000);
  }

  restoreFromBin(name: string): boolean {
    // The result comes from the file system, and thanks are given only when the file really came
    // back.
    const { success } = vfs.restoreRecycleBinItem(name);
    if (success) appPinnet.speak('Вернул на место. Спасибо.', [], '😊', 5000);
    return success;
  }

  /** Its letter lies in the bin: it asks for it, once. */
  private readonly missLetter = (): void => {
    // An arrow property, because it is handed to vfs.onChange as a bare function and still needs
    // this. It runs on file changes, so the cheap checks come before the search through the bin.
    if (this.hasMissedLetter || !mayRemark()) return;
    if (!vfs.getRecycleBinItems().some(({ name }) => name === letterName)) return;
    // Set only once the letter has been found and it may speak. A letter thrown away during
    // silence is asked for at a later file change.
    this.hasMissedLetter = true;
    appPinnet.speak(
      'Моё письмо в Корзине. Наверное, соскользнуло. Стол у нас под наклоном, я давно замечаю.',
      [
        { text: '• Да, соскользнуло. Верните', action: () => this.restoreFromBin(letterName) },
        { text: '• Пусть лежит' },
      ],
      '😕',
      0,
    );
  };

  // ── Programs and games ──

  /** Begins to notice what is bought and installed, and what becomes of its letter. */
  watchGames(): void {
    const games = window.gameManager;
    // A second call must not add the listeners twice. If there is no game manager yet nothing is
    // recorded, so a later call can still succeed.
    if (this.knownGames || !games) return;
    // The snapshots are taken before listening starts, so games already owned are not announced as
    // new.
    this.knownGames = new Set(games.state.installed);
    this.knownPurchases = new Set(games.state.purchased);
    games.addListener((state) => this.onGamesChanged(state));
    vfs.onChange(this.missLetter, new Lifetime());
  }

  onGamesChanged({ installed, purchased }: GameManager['state']): void {
    // An id is new if it is absent from the previous snapshot. With no snapshot at all, every id
    // counts as new.
    const isNew = (known: Set<string> | undefined) => (id: string) => !known?.has(id);
    const newGame = installed.find(isNew(this.knownGames));
    const newPurchase = purchased.find(isNew(this.knownPurchases));
    // Updated before the check of the option, so what is installed while reactions are off is not
    // announced when they are turned on again.
    this.knownGames = new Set(installed);
    this.knownPurchases = new Set(purchased);
    const { catalog } = window.gameManager ?? {};
    if (appPinnet.opt('appReactions') === false || !catalog) return;
    // One line per change, and an install wins over a purchase. If a change adds both, the
    // purchase is already in the snapshot and is not mentioned later. Of several new ids, find
    // takes the first.
    const [entry, say] = newGame ? [catalog[newGame], sayInstalled] : [catalog[newPurchase ?? ''], sayBought];
    // A reaction is counted only if something was actually said.
    if (entry && say(entry)) window.pinnetTalk?.countReaction('app');
  }

  onAppWizProgramRemoved(program: object): boolean {
    return sayRemoved(program);
  }

  onAppWizComponentsApplied({ added, removed }: { added: readonly object[]; removed: readonly object[] }): boolean {
    return sayComponents(added, removed);
  }

  toggleOfficeGameBoss(game: string): void {
    // A game that is not found, or has no boss key, is passed over quietly.
    officeGame(game)?.toggleBossKey?.();
  }

  onOfficeGameShortcut(game?: Game): boolean {
    if (!game || !mayRemark()) return false;
    // The title goes between tags in the balloon, so it is escaped first. A game titled A<B is
    // then shown with those very characters.
    const title = escape(game.title);
    const path = escape(game.exePath ?? 'D:\\LAUNCHER.EXE');
    return appPinnet.speak(
      `Ярлык <strong>«${title}.lnk»</strong> прямо на рабочем столе! Смело. Если начальник заглянет через плечо, скажите, что <code>${path}</code> — это утилита пересчёта квартальной амортизации.`,
      [{ text: `▶ Запустить «${title}»`, action: () => game.open?.() }, { text: '• Спасибо за легенду' }],
      '📌',
      10_000,
      { anim: 'writing' },
    );
  }

  // ── The screen and the power ──

  displayEffectReaction(changes: EffectChanges): Reaction | undefined {
    // The blush and the extra point of affinity are passed as a callback. Asking for the reaction
    // does not grant them by itself; they follow only when that callback is run.
    return effectsReaction(changes, () => {
      blushFor(5000);
      window.pinnetTalk?.adjustAffinity(1);
    });
  }

  onPowerSettingsChanged(previous: object, next: object): boolean {
    if (!mayRemark()) return false;
    // Only announces the restoration and changes no setting itself. powerReaction receives it as a
    // callback.
    const restored = () =>
      appPinnet.speak(
        () =>
          inLanguage(['Вернул прежние настройки электропитания!', 'Restored your previous power management settings!']),
        [],
        '🔌',
        6500,
      );
    // The hook accepts plain objects, and the casts check nothing at run time. Callers have to
    // pass complete power settings.
    const { text, actions, mood } = powerReaction(previous as PowerSettings, next as PowerSettings, restored);
    return appPinnet.speak(text, actions, mood, 10_000);
  }

  /** Somebody asked, so it answers at any level of talk. */
  onPowerHelp(page = 'tab-power-schemes'): boolean {
    // An ended process is not brought back by a question. One that is merely in the tray is shown
    // first, so the answer has somewhere to appear.
    if (!appPinnet.running) return false;
    appPinnet.show();
    const { text, actions, mood } = powerHelp(page);
    return appPinnet.speak(text, actions, mood, 0);
  }

  onPowerSchemeDeleted(name: string): boolean {
    // The name is placed between strong tags in both languages, so it is escaped once for both.
    const scheme = escape(name);
    return remark(
      [
        `Схема питания <strong>«${scheme}»</strong> удалена. Я вычеркнул её из своего блокнота.`,
        `Power scheme <strong>"${scheme}"</strong> has been deleted. I crossed it out of my notebook.`,
      ],
      '🗑️',
      8000,
    );
  }

  onMonitorStandbyWake(): boolean {
    return remark(
      [
        'С возвращением! Кинескоп снова прогрелся, огонёк на мониторе позеленел. А я в темноте никуда не уходил — сторожил ваши окна.',
        'Welcome back! The CRT is warmed up again and the power LED is back to green. I stayed right here in the dark guarding your windows.',
      ],
      '🌅',
      9000,
    );
  }

  onHardDiskSpinDown(): boolean {
    return remark(
      [
        'Тс-с... Слышите? Жёсткий диск запарковал головки и остановил шпиндель по таймеру электропитания. В системном блоке теперь тишина!',
        'Shh... Hear that? The hard drive parked its heads and spun down the spindle on the power timer. Total silence inside the case!',
      ],
      '🤫',
      8500,
    );
  }

  onHardDiskWake(): boolean {
    return remark(
      [
        'Вжжж-щёлк! Жёсткий диск проснулся и раскрутил блины обратно до 5400 оборотов в минуту.',
        'Whirrr-click! The hard disk woke up and spun its platters back up to 5400 RPM.',
      ],
      '💿',
      7500,
    );
  }

  // ── Other parts of the machine ──

  /** The greeting comes first. */
  onBootLogged(): boolean {
    if (!isHeard()) return false;
    // The label is a function for the same reason as the text: the line may wait for the greeting
    // to finish, and the language is chosen when it is read.
    const open = {
      text: () => inLanguage(['• Открыть BOOTLOG.TXT', '• Open BOOTLOG.TXT']),
      action: () => this.openBootLog(),
    };
    const text = () =>
      inLanguage([
        'Похоже, вы загрузились с протоколом. Orvane записала каждый драйвер в C:\\BOOTLOG.TXT. Про меня там тоже есть строчка. То есть... нет. То есть... я не драйвер.',
        'Looks like you booted with logging. Orvane wrote every driver into C:\\BOOTLOG.TXT. There is a line about me too. I mean... no. I mean... I am not a driver.',
      ]);
    appPinnet.whenBalloonFree(() => appPinnet.speak(text, [open], '📜', 14_000));
    return true;
  }

  openBootLog(): void {
    const folder = ['My Computer', 'C:'];
    // A log that cannot be read opens as an empty document. The folder is passed along with the
    // name, so the editor knows where the text came from.
    window.appNotepad?.open?.('BOOTLOG.TXT', vfs.readFile(folder, 'BOOTLOG.TXT') ?? '', folder);
  }

  onRegistryBackup(): boolean {
    if (!mayRemark()) return false;
    // Every permitted backup earns a remark, but the point of affinity is given once per session.
    // The check above comes first, so a backup made in silence does not spend it.
    if (this.firstTimeThisSession('registry-backup')) window.pinnetTalk?.adjustAffinity(1);
    return remark(
      [
        'Резервная копия реестра в RB001.CAB! Там лежат мои настройки. То есть... моя душа. То есть... настройки. Спасибо.',
        'A registry backup in RB001.CAB! My settings live in there. I mean... my soul. I mean... my settings. Thank you.',
      ],
      '🗄️',
      10_000,
      [],
      { anim: 'save' },
    );
  }

  onTestPagePrinted(printerName = '', port = 'LPT1:'): boolean {
    // Both values end up in markup, so the port is escaped as well as the printer's name.
    const [printer, plug] = [escape(printerName), escape(port)];
    return remark(
      [
        `Пробная страница ушла на «${printer}» через ${plug}. Если принтер молчит, проверьте кабель и бумагу. Я бы сходил посмотреть, но я внутри монитора.`,
        `The test page went to "${printer}" on ${plug}. If the printer stays silent, check the cable and the paper. I would go and look, but I live inside the monitor.`,
      ],
      '🖨️',
      11_000,
    );
  }

  onDosEditor(fileName = ''): boolean {
    // The order of the two tests matters: while it may not speak, the key is not marked as used,
    // and a later start of the editor can still get the line.
    if (!mayRemark() || !this.firstTimeThisSession('dos-editor')) return false;
    const name = escape(fileName);
    return remark(
      [
        `Похоже, вы пишете письмо... в EDIT.COM? Тут мой мастер писем бессилен: синий фон, 80 колонок, ни одной скрепки. Сохраняйте файл ${name} через Ctrl+S.`,
        `Looks like you are writing a letter... in EDIT.COM? My Letter Wizard is helpless here: blue screen, 80 columns, not a single paperclip. Save ${name} with Ctrl+S.`,
      ],
      '📝',
      11_000,
    );
  }

  onTaskbarDialogOpened(): boolean {
    if (this.taskbarDialogSeen || !mayRemark()) return false;
    // Marked only after the check for silence, so a dialog opened while it may not remark does not
    // use up the hint.
    this.taskbarDialogSeen = true;
    return remark(
      [
        'Свойства панели задач. Если включите автоскрытие, мой значок в трее уедет вместе с панелью. Я никуда не денусь, просто буду внизу.',
        'Taskbar Properties. If you turn on auto hide, my tray icon slides away with the taskbar. I will still be there, just lower down.',
      ],
      '📎',
      9000,
    );
  }

  /** Must be heard: without its help the user could not click anything. */
  onMouseClicksRescued(blockedClicks = 0, disableCount = 1): boolean {
    // Shown and made to tap before it speaks, with no check of the level of talk.
    appPinnet.show();
    appPinnet.tapScreen();
    // Anything that is not a number becomes 0 and is then raised to 1, since the text speaks of at
    // least one knock: 0 gives 1, and 4 stays 4.
    const clicks = Math.max(1, Number(blockedClicks) || 0);
    // The number of clicks is named only the first time. From the second disabling on, another
    // text without a count is used.
    const text = () =>
      inLanguage(
        Number(disableCount) > 1
          ? [
              'Тук-тук. Щелчки мыши опять были выключены. Я снова включил их изнутри. Может, накроем эту галочку чем-нибудь тяжёлым?',
              'Knock knock. Mouse clicks were switched off again, so I switched them back on from inside again. Shall we put something heavy on that check box?',
            ]
          : [
              `Тук-тук! Щелчки мыши были выключены, и вы ${counted(clicks, 'раз', 'раза', 'раз')} постучали в закрытую дверь. Я включил их обратно изнутри.`,
              `Knock knock! Mouse clicks were switched off, and you rapped at a closed door ${clicks === 1 ? 'once' : `${clicks} times`}. I switched them back on from inside.`,
            ],
      );
    appPinnet.speak(text, [], '📎', 12_000);
    return true;
  }

  // ── The other inhabitants ──

  checkFleecet(): void {
    lookForSheep();
  }

  onPurrkinDroppedOnPinnet(): void {
    welcomeCat();
  }

  onPurrkinEvent(kind: 'purr'): void {
    if (kind === 'purr') hearPurring();
  }
}

/**
 * One instance for the whole page. The session keys, snapshots and spent lines live on it, so a
 * second instance would say them all again.
 */
export const pinnetSystem = new PinnetSystem();
// Lets code that does not import this module reach the hooks through window.
window.pinnetSystem = pinnetSystem;
