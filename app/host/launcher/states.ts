/*
 * Puts the launcher's states into words, each text as a Russian and English pair. Steps with fixed
 * wording are constants; the rest are built from the start record, a check's summary or an error.
 * `viewOfCheck` is the way in for a finished check and hands over to `failed` when there was an
 * error. Nothing here touches the page or keeps state.
 */
import { counted } from '../../js/lib/counted.ts';
import { unfinished } from '../update/errors.ts';
import type { Pair } from '../update/texts.ts';
import type { StartRecord, Summary } from './host.ts';
import { sizeText } from './speed.ts';

/** What the state group shows. */
export interface View {
  readonly icon?: 'error' | 'warning' | 'download';
  readonly head: Pair;
  readonly line?: Pair;
  /** Between 0 and 1. */
  readonly progress?: number;
  readonly count?: Pair;
  readonly sub?: Pair;
  readonly warning?: Pair;
  /** The row "start after installing". */
  readonly offersStart?: boolean;
  /**
   * Set on the views in which files are being replaced or the host is about to restart.
   */
  readonly locksStart?: boolean;
}

/**
 * An empty pair instead of undefined, so callers can take both halves without a test.
 */
export const nothing: Pair = ['', ''];

/**
 * A missing version and the version `dev` are both worded as a development build.
 */
export const installedLine = (version?: string): Pair =>
  version && version !== 'dev'
    ? [`Установлена версия ${version}`, `Version ${version} is installed`]
    : ['Сборка для разработки', 'Development build'];

/** What became of the last apply or rollback, or of an update that was cut short. */
export function afterUpdateNote({ after, recovered }: StartRecord): Pair {
  // The order matters: a rollback and a repair also come as `after`, so they have to be told apart
  // before the plain case calls it an update. `after` also goes before `recovered`.
  if (after?.rolledBack) return [`Возвращена версия ${after.version}.`, `Returned to version ${after.version}.`];
  if (after?.repaired) return ['Файлы восстановлены.', 'Files repaired.'];
  if (after) return [`Orvane обновлена до ${after.version}.`, `Orvane was updated to ${after.version}.`];
  // A recovery that failed matches neither test and ends as `nothing`; `warningText` reports that
  // one.
  if (recovered?.recovered === 'apply') {
    return ['Прошлое обновление прервалось и доделано.', 'The last update was interrupted and has been finished.'];
  }
  if (recovered?.recovered === 'rollback') {
    // `1.4.0-repair` becomes `1.4.0`; the ending is cut off only at the very end of the version.
    const version = recovered.version.replace(/-repair$/, ''); // What was undone was the repair of this release.
    return [
      `Прошлое обновление прервалось, возвращена версия ${version}.`,
      `The last update was interrupted, version restored: ${version}.`,
    ];
  }
  return nothing;
}

/** What the user should know before pressing a button. */
export function warningText({ recovered, running }: StartRecord, hasPlan: boolean): Pair | undefined {
  // Comes first, so with a plan at hand and the machine on, a failed recovery is not mentioned.
  // Without a plan nothing will be installed, and a running machine needs no warning.
  if (running && hasPlan) {
    return [
      'Машина сейчас включена. Сохраните в ней работу: для установки она перезапустится.',
      'The machine is on. Save your work in it: installing restarts it.',
    ];
  }
  if (recovered?.recovered !== 'failed') return undefined;
  const { message } = recovered;
  return [`Прошлое обновление не удалось доделать: ${message}`, `The last update could not be finished: ${message}`];
}

type Failure = NonNullable<Summary['error']>;

/**
 * Looks at the message before the code, since two causes are recognised by their message whatever
 * code they carry. The table is built at each call because one text holds the status.
 */
const errorText = ({ code, message, status }: Failure): Pair => {
  const texts: Record<string, Pair> = {
    offline: ['Сервер обновлений не отвечает.', 'The update server does not answer.'],
    http: [`Сервер обновлений ответил ошибкой ${status}.`, `The update server answered with error ${status}.`],
    signature: [
      'Подпись обновления неверна. Ничего не изменено.',
      'The signature of the update is wrong. Nothing was changed.',
    ],
    staging: ['Загруженные файлы неполны или повреждены.', 'The downloaded files are incomplete or damaged.'],
    write: [
      'Не удалось заменить файл. Он занят или защищён.',
      'A file could not be replaced. It is in use or protected.',
    ],
  };
  if (message === unfinished) {
    return [
      'Прошлое обновление не доделано. Orvane перезапустится и доделает его.',
      'The last update is not finished. Orvane restarts to finish it.',
    ];
  }
  // Node begins the message of a system error with its code, as in `ENOSPC: no space left on
  // device`.
  if (message.startsWith('ENOSPC')) return ['На диске не хватает места.', 'There is not enough disk space.'];
  // A code without a text of its own puts the raw message into the headline; `failed` relies on
  // this to avoid saying it twice.
  return texts[code] ?? [`Обновление не удалось: ${message}`, `The update failed: ${message}`];
};

/**
 * Unlike `installedLine`, this stays empty when no version is known.
 */
const playInstalled = (version?: string): Pair =>
  version
    ? [`Можно играть в установленную версию ${version}.`, `You can play the installed version ${version}.`]
    : nothing;

export const fromSource: Pair = [
  'Обновления не проверяются: Orvane собрана из исходных текстов.',
  'Updates are not checked: Orvane was built from source.',
];
export const checkIsOff: Pair = ['Проверка обновлений при запуске выключена.', 'Update check on start is off.'];

/**
 * The progress of 0 is what makes the bar visible from the start; later reports only move it.
 */
export const downloading: View = {
  icon: 'download',
  head: ['Загружаем обновление...', 'Downloading the update...'],
  progress: 0,
};

export const paused: View = {
  head: ['Загрузка приостановлена', 'The download is paused'],
  line: ['Скачанное сохранено.', 'What was downloaded is kept.'],
  offersStart: true,
};

export const downloaded: View = {
  head: ['Обновление загружено', 'The update is downloaded'],
  line: [
    'Сохраните работу в машине: для установки она перезапустится.',
    'Save your work in the machine: installing restarts it.',
  ],
  offersStart: true,
};

export const applying: View = {
  head: ['Устанавливаем файлы...', 'Installing files...'],
  line: [
    'Не выключайте компьютер. Это займёт несколько секунд.',
    'Do not turn off the computer. This takes a few seconds.',
  ],
  progress: 0,
  locksStart: true,
};

export const returning: View = {
  head: ['Возвращаем прежнюю версию...', 'Returning to the earlier version...'],
  progress: 0,
  locksStart: true,
};

export const restarting: View = {
  head: ['Готово. Перезапускаем Orvane...', 'Done. Restarting Orvane...'],
  progress: 1,
  locksStart: true,
};

/**
 * Both amounts are in bytes: a `need` of 1536 reads as 1.5 KB.
 */
export function noSpace({ need, free }: { need: number; free: number }, installed?: string): View {
  const [[needRu, needEn], [freeRu, freeEn]] = [sizeText(need), sizeText(free)];
  return {
    icon: 'warning',
    head: ['Не хватает места на диске', 'There is not enough disk space'],
    line: [`Нужно ${needRu}, свободно ${freeRu}.`, `${needEn} is needed, ${freeEn} is free.`],
    sub: playInstalled(installed),
  };
}

/** What went wrong, in the user's words; below it what the system says. */
export function failed(error: Failure, installed?: string, note = nothing): View {
  const head = errorText(error);
  // When the headline already quotes the message, the detail is dropped. Looking at the Russian
  // half is enough, as both halves quote the same message.
  const detail = head[0].includes(error.message) ? '' : error.message;
  const sub: Pair = [`${note[0]} ${detail}`, `${note[1]} ${detail}`];
  return { icon: 'error', head, line: playInstalled(installed), sub };
}

/**
 * Russian needs three forms, as in 1 файл, 2 файла, 5 файлов, while English only sets 1 apart.
 */
const filesText = (count: number): Pair => [
  counted(count, 'файл', 'файла', 'файлов'),
  `${count} ${count === 1 ? 'file' : 'files'}`,
];

/** What a finished check found. */
export function viewOfCheck({ state, local, remote, plan, error }: Summary, note: Pair): View {
  // An error is looked at first: whatever else the summary holds, the user sees the failure and
  // the version that can still be played.
  if (error) return failed(error, local?.version, note);
  // Both are needed below, the version from `remote` and the sizes from `plan`. If either is
  // missing, there is nothing to install.
  if (!remote || !plan) {
    return {
      head: ['Установлена последняя версия', 'The latest version is installed'],
      line: installedLine(local?.version),
      sub: note,
    };
  }
  // A plan of 5,242,880 bytes in 12 files gives "5.0 MB to download, 12 files."
  const [sizeRu, sizeEn] = sizeText(plan.bytes);
  const [filesRu, filesEn] = filesText(plan.files);
  const line: Pair = [`К загрузке ${sizeRu}, ${filesRu}.`, `${sizeEn} to download, ${filesEn}.`];
  const { version } = remote;
  // A repair names no version and does not offer the start afterwards, unlike the views returned
  // below.
  if (state === 'repair') {
    return {
      icon: 'warning',
      head: ['Часть файлов Orvane повреждена', 'Some files of Orvane are damaged'],
      line,
      sub: note,
    };
  }
  // Any state other than `repair` and `full` is worded as an ordinary update.
  const head: Pair =
    state === 'full'
      ? [`Нужна полная установка версии ${version}`, `Version ${version} has to be installed in full`]
      : [`Доступна версия ${version}`, `Version ${version} is available`];
  return { head, line, sub: note, offersStart: true };
}
