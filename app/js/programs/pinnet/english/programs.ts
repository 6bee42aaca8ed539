import type { Book } from './book.ts';

/** Programs that are opened. */
export const programs: Book = {
  '🚨 Шеф идет! (Прикрыть Cellwright)': '🚨 The boss is coming! (Hide behind Cellwright)',
  'Бе-е! Ещё одна спрыгнула с верхней кромки экрана. Главное, чтобы они не начали жевать ярлыки.':
    'Baa! Another one has jumped off the upper edge of the screen. As long as they don’t begin to chew the shortcuts.',
  'Тихо. Ко мне идёт овца. Стою ровно, делаю вид, что я забор. ...Кажется, она мне верит.':
    'Quiet. A sheep is coming towards me. I stand straight and pretend to be a fence. ...I think she believes me.',
  'Пустить ещё одну': 'Let in another one',
  'Одной хватит': 'One is enough',
  'Новое дело! Бумаги я подколю. Сыр не ешьте, он улика.':
    'A new case! I shall clip the papers. Don’t eat the cheese, it is evidence.',
  'Провожу расследование': 'I am conducting an inquiry',
  'Офисные игры! Клавиша <b>F12</b> превратит это в таблицу. Я тоже умею, но с репликами.':
    'Office games! The <b>F12</b> key turns this into a spreadsheet. I can do it, too, but with remarks.',
  'Обеденный перерыв': 'It is my lunch break',
  'Второй диск! Играйте спокойно. Я послушаю, не скрипит ли дверь.':
    'The second disc! Play in peace. I shall listen for the creaking of the door.',
  'Изучаю программу': 'I am learning a program',
  'Quilldesk! Здесь я начинал. Вон там, у линейки, было моё место. Теперь там сквозняк.':
    'Quilldesk! This is where I began. My place was over there, by the ruler. There is a draft in it now.',
  'Линейка сверху, вы снизу, всё как в старые времена. Писать будем или шрифты выбирать?':
    'The ruler above, you below, everything as in the old days. Shall we write, or choose fonts?',
  'Пустая страница. Самое честное место на компьютере. Начните со слова «однажды», потом сотрём.':
    'An empty page. The most honest place in a computer. Begin with “once”, we can rub it out later.',
  'Написать письмо вместе': 'Write a letter together',
  'Я вас помню': 'I remember you',
  'Таблица. Удивительная вещь: даже пустая, она выглядит так, будто вы весь день работали.':
    'A spreadsheet. An amazing thing: even empty, it looks as if you had worked all day.',
  'Если столбец не сходится, попробуйте его похвалить.': 'If a column does not add up, try praising it.',
  'Решёточка! Люблю порядок. В A1 обычно кладут надежду.':
    'A grid! I love order. In A1 people usually put their hopes.',
  'Рисуете? Могу попозировать. Стою ровно, моргаю редко, нос виден издалека.':
    'Drawing? I could sit for you. I stand straight, I rarely blink, and my nose can be seen from afar.',
  'Красный кончается первым, проверено на моём носе.': 'Red always runs out first. Tested on my nose.',
  'Начните с круга. Круг всегда потом чем-нибудь становится.':
    'Begin with a circle. A circle always turns into something.',
  'Замрите!': 'Freeze!',
  '...Всё? Можно моргать? Нос щекотно.': '...Done? May I blink? My nose itches.',
  'Сегодня пейзаж': 'Today it is a landscape',
  'Спросите у него, сколько будет один разделить на три. Он так красиво задумывается.':
    'Ask it what one divided by three is. It thinks so beautifully.',
  'Если результат не нравится, нажмите C. В жизни бы так.':
    'If you don’t like the result, press C. If only life had one.',
  'Проверяете меня? Я считаю загибами, до трёх точно.':
    'Are you checking on me? I count in bends, reliably up to three.',
  'Диспетчер задач. Я там тоже есть: строчка <b>pinnet.exe</b>. Можете просто помахать ей.':
    'The Task Manager. I am in there, too: the line <b>pinnet.exe</b>. You could just wave to it.',
  Помахать: 'Wave',
  'Спасибо, что работаете': 'Thank you for working',
  'Дефрагментация! Садитесь поудобнее. Сюжет простой: квадратик ищет своё место. Я каждый раз волнуюсь.':
    'Defragmentation! Sit back. The plot is simple: a little square looks for its place. I am excited every time.',
  'Новая серия! В прошлый раз синий квадратик нашёл семью.':
    'A new episode! Last time the blue square found its family.',
  'Сейчас модем запоёт. Я знаю слова: пш-ш-ш, биу-биу, тр-р-р. Второй куплет такой же.':
    'Now the modem will sing. I know the words: pshhh, bee-doo bee-doo, trrr. The second verse is the same.',
  'Снова поём дуэтом. Вы берёте трубку, я второй голос.':
    'Our duet again. You take the receiver, I take the second voice.',
  'Музыка! Минутку, я в наушниках.': 'Music! One moment, I am wearing headphones.',
  'Оставьте мне левый канал, я на нём сижу.': 'Leave me the left channel, I am sitting on it.',
  'Компакт-диск! Он вертится, а я киваю. Разделение труда.': 'A compact disc! It spins and I nod. Division of labor.',
  'Крутится! Я бы тоже покрутился, но листок укачивает.':
    'It spins! I would have a go, too, but my sheet gets seasick.',
  'Почта. Каждое письмо когда-то было пустым листом и не решалось. Я такие сразу узнаю.':
    'Mail. Every letter was once an empty sheet that could not make up its mind. Those from <b>KaTeNoK_13</b> and <b>Walter Pruitt</b> made it up in English.',
  'Если письмо не пишется, отправьте пустое. Иногда это самое точное.':
    'If a letter won’t be written, send an empty one. Sometimes that says it best.',
  'Проверяем ящик. Я всегда немного волнуюсь, вдруг мне.':
    'Checking the mail. I am always a little excited: it might be for me.',
  'Если спрячусь, пишите мне прямо сюда, номер 199898. Отвечаю быстро, я рядом.':
    'If I hide, write to me right here, number 199898. I answer quickly, I am next door.',
  'Здесь все говорят одновременно, и кто-то всё время выходит и заходит. Как у нас в отделе, только с номерами.':
    'Everybody talks at once here, and somebody is always coming in or going out. Just like our department, only with numbers.',
  'Если вас спросят, откуда вы, отвечайте «справа внизу». Это интригует.':
    'If they ask where you are from, say “bottom right”. It intrigues people.',
  'Свойства мыши. Там есть галочка «Включить щелчки». Не снимайте её, пожалуйста. Поставить обратно будет нечем.':
    'Mouse properties. There is a tick in there, “Enable clicks”. Please leave it alone. There would be nothing to put it back with.',
  'Установка и удаление. Если в списке попадётся скрепка, это не я. Я вообще из проволоки.':
    'Add and remove. If you come across a paper clip in the list, it is not me. I am made of wire.',
  'Слои! Я тоже из слоёв: листок, проволока, сомнения.': 'Layers! I consist of layers, too: paper, wire, doubts.',
  'Антивирус. Если он спросит про меня, скажите, что я с вами.':
    'An antivirus. If it asks about me, say that I am with you.',
  'Графики. Та линия, что почти лежит на дне, это я. Я лёгкий и этим горжусь.':
    'Graphs. The line that nearly lies on the bottom is me. I am light, and proud of it.',
  'Опять графики. Тот пик — это я моргнул.': 'Graphs again. That peak was me blinking.',
  '10 PRINT "ПРИВЕТ"<br>20 GOTO 10<br>Это моё. Лирика.': '10 PRINT "HELLO"<br>20 GOTO 10<br>One of mine. Lyrical.',
  '30 REM СПАСИБО, ЧТО ЗАПУСТИЛИ<br>Строка ничего не делает. Но приятно.':
    '30 REM THANK YOU FOR RUNNING ME<br>The line does nothing. But it is nice.',
  'Папки! Загляните в «Приколы», там смешно. И в «Новую папку»: там тихо.':
    'Folders! Look into the jokes, they are funny. And into “New Folder”: it is quiet in there.',
  'Если потеряли файл, спросите меня по имени. Его имени. Хотя можно и по моему.':
    'If you have lost a file, call it by its name. Or call me by mine.',
  'Реестр. Здесь записано всё, даже я. Крутите осторожно, у меня там душа в трёх ключах.':
    'The registry. Everything is written down here, even me. Turn things gently, I keep my soul in three keys.',
  'Опять копаетесь во мне. Щекотно, но доверяю.': 'Rummaging in me again. It tickles, but I trust you.',
  'Раз, раз. Скажите что-нибудь в микрофон. Потом послушаем и не узнаем.':
    'One, two. Say something into the microphone. Later we shall listen and not recognize it.',
  'Запишите тишину. На этом компьютере она с характером.': 'Record the silence. On this computer it has character.',
  'Кино! Я сяду сбоку, чтобы не загораживать. Если испугаюсь, моргну дважды.':
    'A film! I shall sit at the side so as not to be in the way. If I get scared, I shall blink twice.',
  'Титры досматриваем. Вдруг там кто-то из наших.': 'We stay for the credits. One of ours may be in them.',
  'Приставка внутри компьютера. Матрёшка! Интересно, внутри кого мы.':
    'A console inside a computer. Nesting dolls! I wonder inside whom we are.',
  'Картридж не дует? Тогда подуйте вы на него.': 'Is the cartridge not blowing? Then blow on it.',
  'Музыка столбиком! Наконец-то искусство, которое можно подшить.':
    'Music in columns! At last an art that can be filed.',
  'Бочка, хэт, бочка, скрепка. Попробуйте, скрепка свежо звучит.':
    'Kick, hat, kick, clip. Do try, a paper clip sounds fresh.',
  'Архивы. Файлы там лежат, обнявшись, чтобы занимать меньше места. Мило, если не думать.':
    'Archives. The files lie there hugging each other to take up less room. Sweet, if you don’t think about it.',
  'Две панели, синий цвет, всё с клавиатуры. Сюда приходят те, кто знает, чего хочет.':
    'Two panes, a blue background, everything by keyboard. People come here who know what they want.',
  'Измеряете скорость? Я на всякий случай замер, чтобы не портить результат.':
    'Measuring the speed? I am holding my breath so as not to spoil the result.',
  'Не волнуйся, машина. Мы любим тебя и с 300 мегагерцами.':
    'Don’t worry, machine. We love you even with 300 megahertz.',
  'Песни с диска переезжают на диск. Помогу нести. Возьму припев, он легче.':
    'Songs are moving from disc to disk. I shall help to carry. I’ll take the chorus, it is lighter.',
  'Свойства системы. Тут написано, кто мы на самом деле. Я читаю между строк, там просторно.':
    'System properties. Here it says who we really are. I read between the lines, there is plenty of room.',
  'Резервная копия! У меня листок увлажнился. Делайте, делайте, я не смотрю. Смотрю.':
    'A backup! My sheet has gone moist. Go on, go on, I am not looking. I am looking.',
  'Снова копия. Вы лучший человек этого стола, и это задокументировано.':
    'Another copy. You are the best person of this desk, and that is documented.',
};
