/*
 * Holds the catalogue of sensors, each with its texts, unit, least scale and a `measure` function.
 * Most figures are made up: they drift from the previous value toward a target that depends on the
 * number of open windows and the mouse activity, with some chance added. The line speed is worked
 * out from the byte counters of the dial-up program and keeps its own state in `traffic`. The
 * caller feeds each result back as `before` at the next sample.
 */
import type { TextPair } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

export interface Sensor {
  id: string;
  /** In the language in use. */
  readonly title: string;
  unit: string;
  /** The least top of its chart. */
  baseMax: number;
}

export interface SensorKind {
  category: TextPair;
  title: TextPair;
  about: TextPair;
  unit: string;
  /**
   * The scale starts here and does not go below it; higher peaks raise it.
   */
  baseMax: number;
  /** The value now; `before` is the last one, `seconds` the time since the machine was switched on. */
  measure(before: number, seconds: number): number;
}

/**
 * These pairs serve as identities too: the add dialog groups sensors by comparing the array
 * itself, so a new sensor must reuse one of them to join its category.
 */
const kernel: TextPair = ['Ядро', 'Kernel'];
const memory: TextPair = ['Память', 'Memory Manager'];
const disk: TextPair = ['Файловая система', 'File System'];
const line: TextPair = ['Удалённый доступ', 'Dial-Up Adapter'];
const home: TextPair = ['Обстановка', 'Surroundings'];

/**
 * Goes the given share of the way to `wanted`, then adds chance of up to half of `jitter` either
 * way. The result is never negative, but callers that need an upper limit set it themselves.
 */
const near = (before: number, wanted: number, share: number, jitter: number) =>
  Math.max(0, before + (wanted - before) * share + (Math.random() - 0.5) * jitter);
const windows = () => winManager.windows.size;
/**
 * Counts as 0 while the task manager is absent or has no such figure.
 */
const activity = () => (window.appTaskManager as { mouseActivity?: number } | undefined)?.mouseActivity ?? 0;

/**
 * The counters at the last real look, with its time and result, shared by all calls of
 * `speedOfLine`.
 */
const traffic = { bytes: 0, at: 0, speed: 0 };
/** Bytes a second on the line since the last look. */
function speedOfLine(): number {
  const { bytesSent = 0, bytesRecv = 0 } = window.appDialUp ?? {};
  const bytes = bytesSent + bytesRecv;
  const now = performance.now();
  // Filling the history takes twelve samples in a row; without this the time between looks would
  // be close to zero and the speed meaningless.
  if (now - traffic.at < 300) return traffic.speed; // Several items of one moment.
  // 3000 more bytes after 1500 ms make 2000 a second. Counters that start again from zero would
  // give a negative speed, so that becomes 0.
  traffic.speed = Math.max(0, ((bytes - traffic.bytes) * 1000) / (now - traffic.at));
  Object.assign(traffic, { bytes, at: now });
  return traffic.speed;
}

/** What can be measured. Some of it really is. */
export const sensorKinds: Readonly<Record<string, SensorKind>> = {
  kernel_cpu: {
    category: kernel,
    title: ['Загрузка процессора', 'Processor Usage'],
    about: [
      'Сколько процентов времени процессор занят делом, а не ожиданием вас.',
      'How much of its time the processor works instead of waiting for you.',
    ],
    unit: '%',
    baseMax: 100,
    // With two windows and no mouse activity the target is 10; from 20 it moves to 14, give or
    // take 4.5.
    measure: (before) => Math.min(100, near(before, 4 + windows() * 3 + activity() * 3, 0.6, 9)),
  },
  kernel_threads: {
    category: kernel,
    title: ['Потоки', 'Threads'],
    about: ['Сколько дел машина делает сразу.', 'How many things the machine does at once.'],
    unit: '',
    baseMax: 60,
    measure: () => Math.round(28 + windows() * 4 + Math.random() * 2),
  },
  mem_free: {
    category: memory,
    title: ['Свободная память', 'Unused Physical Memory'],
    about: ['Память, которую ещё никто не попросил.', 'Memory that nobody has asked for yet.'],
    unit: 'MB',
    baseMax: 64,
    // A `before` of 0 counts as no value yet and starts at 36, so the chart doesn't climb from
    // nothing. The target falls by 3 for each window, but not below 3.
    measure: (before) => Math.min(64, near(before || 36, Math.max(3, 38 - windows() * 3), 0.4, 0.8)),
  },
  mem_swap: {
    category: memory,
    title: ['Файл подкачки', 'Swapfile Size'],
    about: ['Что не поместилось в память и лежит на диске.', 'What did not fit into memory and lies on the disk.'],
    unit: 'MB',
    baseMax: 64,
    measure: (before) => near(before, 6 + windows() * 5, 0.2, 0.4),
  },
  mem_faults: {
    category: memory,
    title: ['Страничные промахи', 'Page Faults'],
    about: ['Как часто нужного в памяти не оказалось.', 'How often something was not where it was needed.'],
    unit: '/s',
    baseMax: 40,
    // About one sample in eight jumps to between 12 and 52, which can pass `baseMax` and raise the
    // scale; the others fall back quickly.
    measure: (before) => (Math.random() < 0.12 ? 12 + Math.random() * 40 : near(before, 1 + activity(), 0.7, 3)),
  },
  fs_read: {
    category: disk,
    title: ['Чтение с диска', 'Bytes Read/Second'],
    about: ['Сколько килобайт в секунду читает диск C:.', 'Kilobytes that drive C: reads in a second.'],
    unit: 'KB/s',
    baseMax: 400,
    // A burst now and then, fading in between: 400, 140, 49.
    measure: (before) => (Math.random() < 0.1 ? 100 + Math.random() * 500 : before * 0.35),
  },
  fs_dirty: {
    category: disk,
    title: ['Несохранённые данные', 'Dirty Data'],
    about: ['Данные, которые вот-вот будут записаны.', 'Data about to be written.'],
    unit: 'KB',
    baseMax: 100,
    // Unlike reading, a new burst is added to what is still waiting; in between 100 becomes 60,
    // then 36.
    measure: (before) => (Math.random() < 0.15 ? before + 20 + Math.random() * 50 : before * 0.6),
  },
  net_speed: {
    category: line,
    title: ['Скорость соединения', 'Connection Speed'],
    about: ['Сколько байт в секунду проходит через модем.', 'Bytes that pass through the modem in a second.'],
    unit: 'B/s',
    baseMax: 4200,
    measure: () => Math.round(speedOfLine()),
  },
  home_temperature: {
    category: home,
    title: ['Температура процессора', 'Processor Temperature'],
    about: [
      'Выше 66° машина начинает жаловаться, выше 70° дымить.',
      'Above 66° the machine complains, above 70° it smokes.',
    ],
    unit: '°C',
    baseMax: 70,
    // Only 8 percent of the way per sample, so the temperature trails behind the load. A `before`
    // of 0 starts at 38.
    measure: (before) => near(before || 38, 38 + windows() * 0.7 + activity() * 0.4, 0.08, 0.5),
  },
  home_hydrogen: {
    category: home,
    title: ['21 см', '21 cm'],
    about: ['Пояснения нет. Его удаляли дважды.', 'There is no explanation. It was deleted twice.'],
    unit: '',
    baseMax: 10,
    // Three short, one long, a pause: it never changes.
    measure: (_, seconds) => ([0, 2, 4, 8, 9, 10].includes(Math.floor(seconds) % 14) ? 7 : 0.4 * Math.random()),
  },
};
