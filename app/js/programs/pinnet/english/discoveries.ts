import type { Book } from './book.ts';

/** What one may miss on this machine. */
export const discoveries: Book = {
  'Проверка диска однажды нашла на нём потерянный кусочек и не знала, куда деть. А это половина маминого письма.':
    'The disk check once found a lost piece and did not know where to put it. It is half of a letter from Mom.',
  Прочитать: 'Read it',
  'Кот ведёт дневник. Записано с его слов, за точность отвечает Катя.':
    'The cat keeps a diary. Taken down from his words; Katya answers for the accuracy.',
  'Открыть дневник кота': 'Open the cat’s diary',
  'Ночью 2 ноября модем разговаривал сам. Журнал сохранился. Я бы на вашем месте обратил внимание на паузы.':
    'On the night of 2 November the modem talked all by itself. The log is still there. If I were you, I would watch the pauses.',
  'Открыть журнал': 'Open the log',
  'На диске лежит настоящая ёлка. Сама на Бейсике, а мигает как живая.':
    'There is a real Christmas tree on this disk. It is only BASIC, but it twinkles like a live one.',
  'Найти ёлку': 'Find the tree',
  'Один человек пять раз начинал письмо. Я знаю, чем кончилось, но лучше прочтите сами. Начните с первого.':
    'Somebody began the same letter five times. I know how it ended, but read it yourself. Start with the first.',
  'Открыть папку': 'Open the folder',
  'Есть файл, где человек объясняет маме, как включить компьютер. По-моему, это лучшая инструкция к нашей системе.':
    'There is a file in which somebody explains to his mother how to switch on the computer. The best manual of our system, if you ask me.',
  'Прочитать инструкцию': 'Read the manual',
  'Папа переписывается с соседом шахматными ходами. Кто выигрывает, не понимают оба.':
    'Dad and a neighbor send each other chess moves. Neither of them understands who is winning.',
  'Посмотреть партию': 'Look at the game',
  'В системной папке лежит список советов. Первые шесть полезные, седьмой главный, восьмой на всякий случай.':
    'In the system folder lies a list of tips. The first six are useful, the seventh is the main one, the eighth is just in case.',
  'Открыть советы': 'Open the tips',
  'Если закрыть глаза на беспорядок, в «Приколах» лежит гороскоп пользователя. Скрепкам там обещают встречу.':
    'Among the jokes there is a horoscope for users. Paper clips are promised an encounter.',
  'Узнать судьбу': 'Learn my fate',
  'На рабочий стол можно пустить овцу. Она ходит по краям окон, падает, отряхивается и никого не торопит.':
    'You can let a sheep onto the desktop. It walks along the edges of windows, falls, shakes itself and hurries nobody.',
  'Пустить овцу': 'Let the sheep in',
  'Щёлкните по буквам «Ru» у часов, и вся система заговорит по-английски. И я тоже, с акцентом.':
    'Click the letters “En” beside the clock, and the whole system will speak Russian. So shall I: that is what I was bent in.',
  'Показать часы': 'Show me the clock',
  'Если при включении во время проверки памяти нажать Del, откроется настройка BIOS. Там сине, строго и можно всё испортить. Очень рекомендую.':
    'Press Del while the machine counts its memory, and the BIOS setup opens. It is blue, it is stern, and you can ruin everything in there. Highly recommended.',
  Запомню: 'I shall remember',
  'А ещё?': 'What else?',
};
