/*
 * Keeps the files that letters can bring, under short ids, and writes one into Downloads when
 * `act` is called with its id: "snow" puts SNEG.BAS there. Each text is a list of lines joined by
 * line breaks, so an entry that ends in a break of its own leaves an empty line after it.
 */
import { paths, vfs } from '#shell/files.ts';

/** Files that come with letters. They lie in Downloads as soon as the letter has arrived. */
const files: Record<string, { name: string; text: string }> = {
  snow: {
    name: 'SNEG.BAS',
    text: [
      '10 REM SNEG. MISHKA, 1999. KRYSHKA NE NUZHNA',
      '20 CLS',
      '30 LET N = 5',
      '40 FOR I = 1 TO 18',
      '50 LET N = N + 11',
      '55 IF N < 31 THEN GOTO 65',
      '60 LET N = N - 30',
      '65 FOR S = 1 TO N',
      '70 PRINT " ";',
      '75 NEXT S',
      '80 PRINT "*"',
      '90 NEXT I',
      '100 PRINT "_______ SUGROB _______"',
      '110 BEEP',
      '120 END',
    ].join('\n'),
  },
  lecture: {
    name: 'Лекция 14.txt',
    text: [
      'ЛЕКЦИЯ 14. Ряды, продолжение\n',
      'Опр. Ряд называется сходящимся, если существует предел его частичных сумм.\n',
      'Пример: 1/2 + 1/4 + 1/8 + ... = 1. То есть можно всё время идти к чему-то, каждый раз проходить половину и всё-таки дойти.\n',
      'Теорема (признак сравнения). Если один ряд меньше другого, а другой сходится, то и он сойдётся, ему просто нужно на кого-то смотреть.\n',
      'Док-во. Пусть a(n) < b(n). Тогда\n',
      'пошёл снег\n',
      'Тогда суммы возрастают и ограничены. Снег крупный. Он не падает, а как будто проверяет, можно ли.\n',
      'А. А. замолчал и тоже смотрит.\n',
      'Следовательно, предел существует. Ч. т. д.\n',
      'На дом: № 2741, 2743, 2750. Прийти домой другой дорогой.',
    ].join('\n'),
  },
  pie: {
    name: 'Мамин пирог.txt',
    text: [
      'Мамин пирог (это бабушка Зина диктовала, я успевала не всё)\n',
      'Мука         сколько возьмёт',
      'Масло        не жалей',
      'Яйца         какие есть',
      'Соль         щепоть. Не твоя, моя',
      'Капуста      тушить, пока не надоест, потом ещё',
      '',
      'Тесто должно отстать от рук. Если не отстаёт, значит, ты ему нравишься, добавь муки.',
      'Печь до готовности.',
      '',
      'На вопрос «а сколько это, до готовности?» мама ответила: «Ты же видишь».',
    ].join('\n'),
  },
};

/** Does what a letter brings with it; answers whether there was anything to do. */
export function act(id: string): boolean {
  // The id is any string, so it may name no file in this table; the answer is then false and
  // nothing is written.
  const file = files[id];
  // The lookup is tested first because the name and text are read from its result. An undefined
  // result from `keepFile` also gives false, so true means that the file was found here and the
  // call returned something for it.
  return file !== undefined && vfs.keepFile(paths.downloads, file.name, file.text) !== undefined;
}
