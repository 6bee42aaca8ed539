import type { Book } from './book.ts';

/** Rock, paper, scissors, and riddles. */
export const games: Book = {
  камень: 'rock',
  ножницы: 'scissors',
  бумага: 'paper',
  Камень: 'Rock',
  Ножницы: 'Scissors',
  Бумага: 'Paper',
  Хватит: 'Enough',
  'У вас {0}, у меня {1}.': 'You have {0}, I have {1}.',
  ' Счёт {0}:{1}.': ' The score is {0}:{1}.',
  'Без рук, без ног, а бумагу держит. Кто это?': 'No arms, no legs, yet it holds your papers. Who is it?',
  Скрепка: 'A paper clip',
  'Это я! Обожаю эту загадку. Она про меня.': 'That is me! I love this riddle. It is about me.',
  Клей: 'Glue',
  'Клей держит раз и навсегда. А я с уважением к чужой свободе.':
    'Glue holds once and for all. I respect the freedom of others.',
  Степлер: 'A stapler',
  'У него есть нога! Одна! И он ею щёлкает! Простите, наболело.':
    'He has a leg! One! And he clicks with it! Forgive me, it is a sore point.',
  'Два кольца, два конца, а посередине спор до утра. Что это?':
    'Two ends, one wire, and a quarrel in between until morning. What is it?',
  'Модем и телефон': 'A modem and a telephone',
  'Верно. А утром звонит бабушка, и спор выигрывает она.':
    'Right. In the morning Granny rings, and she wins the quarrel.',
  'Ножницы не спорят. Они режут по-живому.': 'Scissors do not quarrel. They come straight to the point.',
  Наушники: 'Headphones',
  'Близко. Но наушники молчат, пока их не распутаешь.': 'Close. But headphones keep quiet until you untangle them.',
  'Сидит на столе, хвост до стены, а сыра не ест. Кто?':
    'It sits on the table, its tail goes to the wall, and it eats no cheese. Who is it?',
  Мышь: 'A mouse',
  'Точно! Кот Байт поймал её четыре раза и разочаровался.':
    'Exactly! Byte the cat has caught it four times and was disappointed.',
  'Кот Байт': 'Byte the cat',
  'Он на мониторе. И сыр ест.': 'He is on the monitor. And he does eat cheese.',
  Монитор: 'The monitor',
  'У монитора хвостов два. И оба куда-то за шкаф.': 'The monitor has two tails. Both go somewhere behind the cupboard.',
  'Чем больше из неё берёшь, тем больше места. Что это?':
    'The more you take out of it, the more room there is. What is it?',
  Корзина: 'The Recycle Bin',
  'Правильно. А если ничего не брать, она однажды обидится и распухнет.':
    'Correct. And if you take nothing out, one day it will sulk and swell.',
  Яма: 'A hole',
  'Классический ответ! Но у нас на рабочем столе ямы не предусмотрены.':
    'The classic answer! But no holes are provided on our desktop.',
  Дискета: 'A floppy disk',
  'С дискеты сколько ни бери, места 1,44. Проверено страданием.':
    'Take out what you like, a floppy has room for 1.44. Proven by suffering.',
  'Её нажимают, когда сделать уже ничего нельзя. Какая это клавиша?':
    'It is pressed when nothing else can be done. Which key is it?',
  'Да. И тогда прихожу я! Не надо так вздыхать.': 'Yes. And then I come! No need to sigh like that.',
  'Это уже не клавиша, это характер.': 'That is not a key any more, that is a character.',
  Пробел: 'The space bar',
  'Пробел нажимают, когда сказать нечего. Тоже глубоко.':
    'The space bar is pressed when there is nothing to say. Deep, too.',
  'Зимой и летом одним цветом, а как посинеет, все расстраиваются. Что это?':
    'Summer and winter it looks the same, and when it turns blue, everybody is upset. What is it?',
  Экран: 'The screen',
  'Верно. Синий ему не к лицу. Хотя белые буквы читаются прекрасно.':
    'Right. Blue does not suit it. Though the white letters are very easy to read.',
  Ёлка: 'A Christmas tree',
  'Синяя ёлка никого не расстроит. Она дороже.': 'A blue Christmas tree would upset nobody. They cost more.',
  Кот: 'The cat',
  'Байт белый. Если посинеет, звоните мне сразу.': 'Byte is white. If he turns blue, call me at once.',
  'Что можно открыть, но нельзя закрыть, если не сохранил?':
    'What can be opened but not closed unless you have saved it?',
  Документ: 'A document',
  'Молодец! Ctrl+S и чистая совесть.': 'Well done! Ctrl+S and a clear conscience.',
  Форточку: 'A window',
  'Закрыть можно. Просто все ждут, пока это сделает кто-то другой.':
    'It can be closed. Everybody just waits for somebody else to do it.',
  Америку: 'America',
  'Её, говорят, открыли и тоже не сразу поняли, под каким именем сохранить.':
    'They did open it up, and it took them a while, too, to find a name for it.',
  'По краю окна гуляет, шерсть не даёт, «бе» говорит. Кто?':
    'It walks along the edge of a window, gives no wool and says “baa”. Who is it?',
  'Овца с рабочего стола': 'The sheep of the desktop',
  'Она! Шерсть, кстати, обещала к следующей версии.':
    'The very one! The wool, by the way, is promised for the next version.',
  Администратор: 'The administrator',
  'Администратор говорит «нет». И не гуляет.': 'The administrator says “no”. And never walks.',
  Курсор: 'The cursor',
  'Курсор молчит. Я с ним пробовал подружиться.': 'The cursor says nothing. I have tried to make friends with it.',
  'Сколько будет 1, 1, 2, 3, 5, а дальше?': 'What comes after 1, 1, 2, 3, 5?',
  'Правильно. И если это говорит модем, лучше просто послушать.': 'Right. And if a modem says it, better just listen.',
  'Логично. Но вселенная считает иначе. Особенно ночью.':
    'Logical. But the universe counts differently. Especially at night.',
  Гудки: 'The dial tone',
  'Тоже бывает. Перезвоните ближе к четырём.': 'That happens, too. Call again towards four.',
  'Пять букв, все их придумывают, а через минуту никто не помнит. Что это?':
    'Everybody invents one, five letters long, and a minute later nobody remembers it. What is it?',
  'Пароль... а, там шесть': 'A password... no, that has eight',
  'Точно, шесть! Загадка тоже забыла. Но мысль верная.':
    'Right, eight! The riddle has forgotten it, too. But it is the right idea.',
  Обед: 'Lunch',
  'Обед помнят все. Особенно кот.': 'Everybody remembers lunch. Especially the cat.',
  Отчёт: 'A report',
  'Отчёт и не придумывают. Его сочиняют.': 'Nobody invents reports. They are composed.',
  'Лежит кружок, дырка посередине, а внутри целый город. Что это?':
    'A round thing with a hole in the middle and a whole town inside. What is it?',
  'Компакт-диск': 'A compact disc',
  'Да! Вставьте его в D: и ходите в гости.': 'Yes! Put it into D: and go visiting.',
  Бублик: 'A bagel',
  'В бублике город не поместится. Максимум деревня с маком.':
    'A town won’t fit into a bagel. A village at most, with poppy seeds.',
  Кольцо: 'A ring',
  'Одно кольцо, чтоб всех собрать? Это уже веб-ринг.': 'One ring to gather them all? That is a web ring.',
  'Камень, ножницы, бумага! Предупреждаю: бумага у меня всегда с собой.':
    'Rock, paper, scissors! I warn you: I always carry paper.',
  'А я показал скрепку! Скрепка держит бумагу, не боится ножниц и лежит под камнем. Это старинное правило, ему уже три секунды.{0}':
    'And I show a paper clip! A clip holds paper, fears no scissors and lies under a rock. It is an ancient rule, three seconds old by now.{0}',
  'Это нечестно!': 'That is not fair!',
  'Немного. Но очко уже записано ручкой.': 'A little. But the point is already written down in ink.',
  '{0} Ничья! Мы думаем одинаково. Надеюсь, это я про вас.': '{0} A draw! We think alike. I hope I mean you.',
  '{0} Вы победили!{1}': '{0} You win!{1}',
  '{0} Моя взяла!{1} Я тренировался на громкости.': '{0} Mine!{1} I have been practicing on the volume control.',
  '{0} Вы чемпион рабочего стола!{1} А всего вы обыграли меня {2}. Кубок нарисован, распечатайте сами.':
    '{0} You are the champion of the desktop!{1} You have beaten me {2} in all. The cup is drawn, please print it yourself.',
  'Ещё загадку': 'Another riddle',
};
