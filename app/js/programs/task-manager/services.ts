/*
 * Lists the services that the task manager begins with. Each call of createServices builds new
 * objects, so the manager may change the status of its own set and call again later to learn the
 * first states.
 */
import type { TextPair } from '#shell/texts.ts';

export interface Service {
  id: string;
  about: TextPair;
  status: 'Running' | 'Stopped';
}

const running = (id: string, about: TextPair): Service => ({ id, about, status: 'Running' });

export const createServices = (): Service[] => [
  running('Tonewell', ['Звук. Без неё машина молчит', 'Sound. Without it the machine is silent']),
  running('Spooler', ['Очередь на принтер, которого нет', 'Queues documents for no printer']),
  running('Orvanet', ['Соседние компьютеры в сети', 'Neighboring machines on the network']),
  running('PlugHere', ['Узнает новые устройства', 'Recognizes devices that are plugged in']),
  running('Y2K', ['Считает дни до 2000 года', 'Counts the days until the year 2000']),
  { ...running('21CM', ['Ждёт', 'Waits']), status: 'Stopped' },
];
