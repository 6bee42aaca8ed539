/*
 * Imitates a guest shell on another machine. serve reads a line, splits it into a command and one
 * argument, and prints what run returns, until exit or logout; then it bills the time spent. run
 * looks the command up in a table of functions, so only the chosen one does its work. Nothing is
 * remembered between calls.
 */
import { pick } from '#lib/random.ts';
import { ownValue } from '#lib/records.ts';
import type { Call, Station } from '../session.ts';

/**
 * The keys are the names that ls lists and cat accepts.
 */
const files: Record<string, string> = {
  'diplom.txt':
    'РАСПРЕДЕЛЁННЫЕ СИСТЕМЫ С НЕНАДЁЖНЫМИ УЗЛАМИ\nД. Соколов (узел)\n\nГлава 1. Узел считается ненадёжным, если обещал ответить и не ответил.\nГлава 2. Что делать остальным узлам. Ждать. Перезвонить. Простить.\nГлава 3. (написать главу 3)',
  'todo.txt':
    '[x] написать todo\n[ ] сделать todo\n[ ] спать (среда)\n[ ] понять, почему в chislo.txt каждый день новое число',
  'chislo.txt': '1\n1\n2\n3\n5\n8\n13\n21\n34\n55\n89\n144\n; Я этот файл не создавал. Права только на чтение. Читаю.',
  'lyoha.txt': 'Долги Лёхи: 0.\nДолги Лёхе: три клавиши (Q, J, X), одно «не спи», одно «всё будет хорошо».',
};
const sayings = [
  'Работает, не трогай. Не работает, тоже пока не трогай, дай подумать.',
  'Резервная копия это письмо себе, которому грустно.',
  'Узел, который молчит, может быть просто занят другим узлом.',
  'В каждой программе есть строка, ради которой она написана. Остальные её охраняют.',
];

/** Dima's machine in St Petersburg. He lets friends in; the call is what costs. */
export const neva: Station = {
  id: 'neva',
  name: 'Дима (Питер)',
  number: '812-47-08-12',
  speed: 34,
  connect: 'CONNECT 33600 (межгород, 4,20 руб/мин)',
  async serve(call) {
    const start = Date.now();
    call.screen.clear();
    await call.print(
      '|07neva login: |15guest',
      '|07Последний вход: вчера, 03:47, неизвестно откуда.',
      '|07Команды: |15help',
      '',
    );
    for (;;) {
      const line = await call.ask('|10guest@neva:~$ |15', [
        { cmd: 'ls', label: 'ls' },
        { cmd: 'who', label: 'who' },
        { cmd: 'fortune', label: 'fortune' },
        { cmd: 'exit', label: 'exit' },
      ]);
      const [command = '', argument = ''] = line.trim().split(/\s+/);
      if (command === 'exit' || command === 'logout') break;
      await call.print(...run(call, command, argument));
    }
    // A minute that has begun counts in full: 61 seconds are 2 minutes, shown as 8,40 rubles. The
    // rate repeats the one in connect, so the two must change together.
    const minutes = Math.ceil((Date.now() - start) / 60_000);
    await call.print(
      `|07Минут: ${minutes}, рублей: ${(minutes * 4.2).toFixed(2).replace('.', ',')}. Маме не говори. Д.`,
    );
  },
};

function run(call: Call, command: string, argument: string): string[] {
  const commands: Record<string, () => string> = {
    help: () => 'ls, cat ФАЙЛ, who, date, fortune, make, mail, exit',
    ls: () => Object.keys(files).join('   '),
    // hasOwn keeps inherited names such as toString from passing as files. Bars are doubled
    // because a single one begins a colour code.
    cat: () =>
      Object.hasOwn(files, argument)
        ? files[argument]!.replaceAll('|', '||')
        : argument
          ? `cat: ${argument.replaceAll('|', '||')}: нет такого файла`
          : 'мяу',
    who: () => 'dima     tty1   пишет диплом\nguest    ttyS0  вы\n         ttyS1  (имя пустое, сидит с ноября)',
    date: () => `${new Date().toLocaleString('ru')}. До защиты столько, что лучше не считать.`,
    // Draws from call.random, so the choice follows whatever source the Call was given.
    fortune: () => pick(call.random, sayings),
    make: () => 'make: *** нет правила для цели «диплом». Останов.',
    // The returned line is the same whether or not appPostvane is there to open a letter.
    mail: () => {
      void window.appPostvane?.composeTo?.('mailto:sokolov@mail98.nom');
      return 'Открыл письмо у вас. Так дешевле.';
    },
    sudo: () => 'Этот случай будет записан. Уже записан. Красивым почерком.',
    rm: () => 'Рука гостя дрогнула, и это правильно.',
  };
  if (!command) return [];
  const act = ownValue(commands, command);
  // Split before colouring, so each line of a longer answer gets its own |07.
  return [
    ...(act?.() ?? `${command.replaceAll('|', '||')}: команда не найдена. Я её тоже иногда ищу`)
      .split('\n')
      .map((line) => `|07${line}`),
    '',
  ];
}
