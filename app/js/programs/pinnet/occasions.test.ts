import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../../css/base.css';
import '../../../css/controls.css';
import '#shell/shell.ts';
import '#shell/boot.ts';
import { gameManager, registerGame } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { loadPrograms } from '#shell/load-programs.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { loadSite } from '#shell/sites/registry.ts';
import { winManager } from '#shell/windows.ts';
import { loadCompanions } from './companions.ts';
import { appPinnet } from './pinnet.ts';
import { getAppReactions } from './talk/programs.ts';
import { siteOffers } from './web/offers.ts';

const programs =
  'pinnet notepad quilldesk recycle-bin control-panel task-manager taskbar-props screensaver regedit sys-tools explorer gantry voyant knowlary pingle ' +
  'hearts office-games fleecy purrlet fatal-error poligon zevvo bookloft playmoor';

beforeAll(async () => {
  for (const screen of document.querySelectorAll<HTMLElement>('#boot-screen, .bios-screen')) {
    screen.classList.remove('active');
    screen.style.display = 'none';
  }
  history.replaceState(null, '', `?programs=${programs.replaceAll(' ', ',')}`);
  await loadPrograms();
  await loadCompanions();
  window.pinnetSystem?.watchGames?.();
});

beforeEach(() => {
  const { pinnetTalk } = window;
  // What it says of a program by itself would come in between.
  if (pinnetTalk) {
    const opened = [...Object.keys(getAppReactions()), 'app_hearts'];
    pinnetTalk.state.seen = Object.fromEntries(opened.map((key) => [`app:${key}`, 0]));
  }
  appPinnet.show({ instant: true });
  appPinnet.hideBalloon();
});

afterEach(async () => {
  its<{ stop(): void }>('appFleecy').stop();
  its<{ stop(): void }>('appPurrlet').stop();
  for (const opened of winManager.windows.values()) opened.beforeClose = undefined;
  winManager.closeAllWindows();
});

/** What stands on the page under this name, with more than others may rely on. */
const its = <Program>(name: string) => (window as unknown as Record<string, Program>)[name] as Program;

interface Player {
  finish(): void;
}
/** Opens a film on its site and waits until it could be played. */
async function playerAt(key: 'poligon' | 'zevvo', path: string): Promise<Player> {
  await window.appVoyant?.open(siteAddress(key, path));
  const player = await vi.waitFor(() => {
    const found = its<{ player?: Player } | undefined>(`${key}Site`)?.player;
    if (!found) throw new Error('The film has not come');
    return found;
  });
  appPinnet.hideBalloon();
  return player;
}

const says = () => appPinnet.balloon.querySelector('.pinnet-text')?.textContent ?? '';
const isSeen = (element: HTMLElement) => element.getClientRects().length > 0;
const plain = (text: string | null) => (text ?? '').replace(/\.\.\.$/, '').trim();

/** Presses an element. Here it matters what is said to that, not whether the pointer gets there. */
function click(element: Element): void {
  const { left, top, width, height } = element.getBoundingClientRect();
  const place = { clientX: left + width / 2, clientY: top + height / 2, bubbles: true, cancelable: true };
  for (const type of ['pointerdown', 'mousedown', 'pointerup', 'mouseup', 'click']) {
    const Kind = type.startsWith('pointer') ? PointerEvent : MouseEvent;
    element.dispatchEvent(new Kind(type, { ...place, isPrimary: true } as PointerEventInit));
    if (type === 'mousedown') (element.closest<HTMLElement>('button, [tabindex], input') ?? document.body).focus();
  }
}

/** Presses what bears this text, the last one that has come. */
async function press(text: string): Promise<void> {
  const found = await vi.waitFor(() => {
    const all = [
      ...document.querySelectorAll<HTMLElement>('button, label, [role], .list-text, .menu-bar-entry, .menu-label'),
    ];
    const element = all.filter((one) => isSeen(one) && plain(one.textContent) === text).at(-1);
    if (!element) throw new Error(`Nothing is called ${text}`);
    return element;
  });
  click(found);
}

async function type(selector: string, text: string): Promise<void> {
  const field = await vi.waitFor(() => {
    const found = document.querySelector<HTMLElement>(selector);
    if (!found) throw new Error(`There is no ${selector}`);
    return found;
  });
  field.focus();
  document.execCommand('insertText', false, text);
}

const save = () => userEvent.keyboard('{Control>}s{/Control}');

function putCatDown(): void {
  const cat = its<{ start(): void; finishDragging(): void }>('appPurrlet');
  const { left, top } = appPinnet.charEl.getBoundingClientRect();
  cat.start();
  Object.assign(cat, { isDragging: true, dragMoved: true, x: left, y: top + 20 });
  cat.finishDragging();
}

/** What the user does in a program, and what the assistant says to that. */
const occasions: Record<string, [act: () => unknown, says: string | RegExp]> = {
  'a text is saved': [
    async () => {
      window.appNotepad?.open?.('Планы final.txt', '', paths.documents);
      await type('.notepad-text', 'Начать.');
      await save();
    },
    'Я запомню это имя',
  ],
  'a text is given up': [
    async () => {
      window.appNotepad?.open?.('Роман.txt', '', paths.documents);
      await type('.notepad-text', 'Глава 1');
      winManager.pressClose(winManager.activeWindowId ?? '');
      await press('Нет');
    },
    'Вы не стали сохранять «Роман.txt»',
  ],
  'a document is saved': [
    async () => {
      vfs.writeFile(paths.documents, 'Письмо.rtf', '');
      await window.appQuilldesk?.open?.('Письмо.rtf', paths.documents);
      await type('.quilldesk-page', 'Дорогая редакция!');
      appPinnet.hideBalloon(); // It has seen how the letter began.
      await save();
    },
    'Это было письмо',
  ],
  'the recycle bin is emptied': [
    async () => {
      vfs.writeFile(['Desktop'], 'Старое.txt', '');
      vfs.deleteItem(['Desktop'], 'Старое.txt');
      vfs.emptyRecycleBin();
    },
    'Корзина пуста! Удалено объектов',
  ],
  'a display effect is changed': [
    async () => {
      await window.appDialogs.openDisplayProperties('effects');
      await press('Крупные значки');
      await press('ОК');
    },
    'Значки подросли!',
  ],
  'the power icon is asked for': [
    async () => {
      await window.appCPanel?.openPowerProperties?.();
      await press('Дополнительно');
      await press('Показывать значок на панели задач');
      await press('ОК');
    },
    'поселилась вилка',
  ],
  'help is wanted with the power': [
    async () => {
      await window.appCPanel?.openPowerProperties?.();
      await press('Справка');
    },
    'Схема питания говорит, через сколько минут',
  ],
  'a power scheme is saved': [
    async () => {
      await window.appCPanel?.openPowerProperties?.();
      await press('Сохранить как');
      await press('ОК');
    },
    'записана. Монитор засыпает',
  ],
  'a power scheme is deleted': [
    async () => {
      await window.appCPanel?.openPowerProperties?.();
      await press('Сохранить как');
      await press('ОК');
      appPinnet.hideBalloon();
      await press('Удалить');
    },
    'удалена. Я вычеркнул её',
  ],
  'the monitor wakes': [
    async () => {
      window.appCPanel?.enterMonitorStandby?.('tray');
      await vi.waitFor(() => {
        window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Shift' }));
        expect(document.body.classList).not.toContain('power-monitor-standby');
      });
    },
    'С возвращением! Кинескоп снова прогрелся',
  ],
  'the disks stop': [() => window.appCPanel?.spinDownHardDisks?.('tray'), 'запарковал головки'],
  'the disks start': [() => userEvent.keyboard('{Shift}'), 'раскрутил блины'],
  'parts of the system are changed': [
    async () => {
      await window.appCPanel?.openAppWizProperties?.();
      await press('Установка Orvane');
      click(document.querySelector('.component-box')!);
      await press('ОК');
    },
    'Ушли: ',
  ],
  'a program is removed': [
    async () => {
      await window.appCPanel?.openAppWizProperties?.();
      await press('Pingle');
      await press('Добавить/Удалить');
      await press('Удалить');
    },
    'Мессенджер удалён',
  ],
  'clicks are switched off and useless': [
    async () => {
      await window.appCPanel?.openMouseProperties?.();
      await press('Включить щелчки');
      await press('Применить');
      for (let click = 0; click < 5; click++) await userEvent.click(document.body, { position: { x: 500, y: 5 } });
    },
    'постучали в закрытую дверь',
  ],
  'the taskbar is set up': [() => window.appTaskbarProps?.open?.(), 'мой значок в трее уедет'],
  'the lists of recent things are cleared': [
    async () => {
      localStorage.setItem('orvane_run_mru', '["notepad"]');
      await window.appTaskbarProps?.open?.();
      await press('Настройка меню');
      await press('Очистить');
    },
    'История стёрта',
  ],
  'a text is edited on the command line': [
    async () => {
      await window.appSysTools?.openDosPromptWindow?.();
      await type('.terminal-entry', 'edit notes.txt');
      await userEvent.keyboard('{Enter}');
    },
    'Похоже, вы пишете письмо... в EDIT.COM?',
  ],
  'the registry is backed up': [
    async () => {
      await window.appRegEdit?.open?.();
      await press('Реестр');
      await press('Создать резервную копию');
    },
    'Резервная копия реестра в RB001.CAB!',
  ],
  'a game is bought': [
    async () => {
      registerGame({ id: 'acorns', title: 'Жёлуди', price: 3, gantry: true, launch: () => {} });
      window.appGantry?.openDetails?.('acorns');
      await press('Купить');
      await press('Только купить');
    },
    'Жёлуди куплена. Чек я подколол.',
  ],
  'a game is installed': [() => gameManager.finishInstallation('acorns'), 'Жёлуди установлена!'],
  'a site is visited': [() => window.appVoyant?.open('knowlary.arts'), 'Энциклопедия! Здесь есть всё'],
  'an outfit is opened in a folder': [
    async () => {
      vfs.writeFile(paths.downloads, 'KING.OFT', { type: 'file', app: 'pinnet-outfit' });
      await window.appExplorer?.open(paths.downloads);
      await press('KING.OFT');
      await userEvent.keyboard('{Enter}');
    },
    'Файл KING.OFT есть, а наряда в гардеробе нет',
  ],
  'all hearts are taken': [
    async () => {
      await its<{ open(): unknown }>('appHearts').open();
      const hearts = its<{ players: { handPoints: number }[]; finishHand(): void }>('appHearts');
      Object.assign(hearts.players[0] ?? {}, { handPoints: 26 });
      hearts.finishHand();
    },
    'записал вас в космонавты',
  ],
  'a record falls in an office game': [
    async () => {
      await its<{ open(): unknown }>('appOgGems').open();
      const gems = its<{ highScore: number; saveHighScore(): void }>('appOgGems');
      Object.assign(gems, { score: gems.highScore + 1, gameState: 'gameover' });
      gems.saveHighScore();
    },
    'самоцветами. Бухгалтерия',
  ],
  'an office game gets a shortcut': [
    async () => {
      await window.appOfficeLauncher?.open?.();
      await press('Ярлык на рабочий стол');
    },
    '.lnk» прямо на рабочем столе!',
  ],
  'the cat is put down beside it': [() => putCatDown(), 'Мне принесли кота!'],
  'the cat is stroked beside it': [
    () => {
      putCatDown();
      appPinnet.hideBalloon();
      its<{ pet(): void }>('appPurrlet').pet();
    },
    /Мурлычет|Гладьте/,
  ],
  'a sheep comes up to it': [
    () => {
      const sheep = its<{ spawnSheep(): { x: number; y: number } }>('appFleecy').spawnSheep();
      const { left, top } = appPinnet.charEl.getBoundingClientRect();
      Object.assign(sheep, { x: left - 30, y: top });
    },
    'Ко мне идёт овца',
  ],
  'the machine gives up for a moment': [() => window.appBSOD?.show?.(), 'фатальный сбой 0E'],
  'the machine has come to itself': [() => its<{ hide(): void }>('appBSOD').hide(), 'Мы вернулись из синего экрана'],
  'a clip has ended': [
    async () => {
      await loadSite('poligon');
      (await playerAt('poligon', `/clip/${window.poligonSite?.clips?.()[0]?.id}`)).finish();
    },
    /Браво|припев|разогнулся/,
  ],
  'a video has ended': [
    async () => {
      await loadSite('zevvo');
      (await playerAt('zevvo', `/watch?v=${window.zevvoSite?.videos?.[0]?.id}`)).finish();
    },
    /Убежали|Всё, выключил/,
  ],
  'a comment is sent': [
    async () => {
      await loadSite('zevvo');
      Object.assign(window.zevvoSite?.state ?? {}, { user: 'scrap' });
      await playerAt('zevvo', `/watch?v=${window.zevvoSite?.videos?.[0]?.id}`);
      await type('.zv-comment-text', 'Ещё!');
      appPinnet.hideBalloon();
      await press('Отправить комментарий');
    },
    'Комментарий опубликован!',
  ],
  'it is asked for a book while the shelves are shown': [
    async () => {
      await loadSite('bookloft');
      await window.appVoyant?.open(siteAddress('bookloft', '/'));
      siteOffers.bookloft?.().actions?.[0]?.action?.();
      await vi.waitFor(() => expect(winManager.activeWindowId).toContain('app_notepad'));
    },
    'Текст открыт в Блокноте!',
  ],
  'its own process is ended, and it is called back': [
    async () => {
      await window.appTaskManager?.open?.();
      await press('Процессы');
      await press('pinnet.exe');
      await press('Завершить процесс');
      await press('Да');
      await vi.waitFor(() => expect(appPinnet.running).toBe(false));
      window.taskbar?.tray.pinnetTrayEl.click();
    },
    'Меня сняли с задачи',
  ],
};

for (const [occasion, [act, answer]] of Object.entries(occasions)) {
  test(occasion, async () => {
    await act();
    await expect.poll(says).toMatch(answer);
  });
}

test('after a logged start it first greets, then tells of the log', async () => {
  await window.openOrvaneStartupMenu();
  await userEvent.keyboard('2{Enter}');
  await expect.poll(says).not.toBe('');
  expect(says()).not.toContain('протоколом');
  appPinnet.hideBalloon();
  await expect.poll(says).toContain('Похоже, вы загрузились с протоколом');
  await press('• Открыть BOOTLOG.TXT');
  expect(winManager.activeWindowId).toContain('app_notepad');
});

test('while the screen saver runs it is out of the picture', () => {
  window.appScreensaver?.start?.();
  expect(isSeen(appPinnet.charEl)).toBe(false);
  window.appScreensaver?.stop?.();
  expect(isSeen(appPinnet.charEl)).toBe(true);
});

test('the messenger knows where it is', async () => {
  const status = () => window.appPingle?.contacts?.find(({ id }) => id === 'pinnet')?.status;
  expect(status()).toBe('online');
  appPinnet.hide({ instant: true });
  expect(status()).toBe('away');
  appPinnet.kill();
  expect(status()).toBe('offline');
});
