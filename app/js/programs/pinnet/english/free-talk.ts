import type { Book } from './book.ts';

/** Answers to what is written to it. */
export const freeTalk: Book = {
  'Обои не разговаривают. Хотя одно слово обои бы послушали. Начинается на «из».':
    'Wallpaper does not talk. Though there is one word that it would listen to. It begins with “so”.',
  'Шуршу бумагой и ничего не слышу.': 'I rustle my paper and hear nothing.',
  'Это надо видеть. Выпустите меня на рабочий стол: скрепка у часов, один щелчок.':
    'That has to be seen. Let me out onto the desktop: the paper clip by the clock, one click.',
  'Ваш ответ': 'Your answer',
  'Открываю. Если что, я рядом.': 'Opening it. If you need me, I am near.',
  'Пожалуйста! Дверь придержал.': 'Here you are! I held the door.',
  'Уже несу. Осторожно, горячее.': 'Coming. Careful, it is hot.',
  'Готово. Быстро, правда?': 'Done. Quick, wasn’t it?',
  'Не то, покажите остальное': 'Not that, show me the rest',
  'вас зовут {0}': 'your name is {0}',
  'вы любите {0}': 'you love {0}',
  'вам нравится {0}': 'you like {0}',
  'при слове «{0}» вы хмуритесь': 'you frown at the word “{0}”',
  'дома вас ждёт {0}{1}': '{0}{1} is waiting for you at home',
  'вы живёте {0}': 'you live in {0}',
  'я знаю, когда у вас день рождения': 'I know when your birthday is',
  'Конечно! На листке записано: {0}.': 'Of course! My sheet says: {0}.',
  'Помню ваш почерк: вы щёлкаете дважды и с надеждой. Видимся уже в {0}-й раз. Расскажите о себе, я запишу.':
    'I remember your handwriting: you click twice and with hope. We have met {0} times by now. Tell me about yourself, and I shall write it down.',
  '{0}, я помню! Первая строчка, жирным.': '{0}, I remember! The first line, in bold.',
  '{0}! Записал на первой строчке. Рад знакомству.': '{0}! I have put it on the first line. Pleased to meet you.',
  '{0}. Я же на первой строчке записал.': '{0}. I wrote it on the first line, didn’t I?',
  'Вы ещё не говорили. Напишите «меня зовут...», и я запомню.':
    'You have not told me yet. Write “my name is...”, and I shall remember.',
  'На ноль делить нельзя. Я однажды попробовал, меня потом разгибали всем отделом.':
    'One can’t divide by zero. I tried once, and the whole department had to unbend me.',
  'Это было {0}. Оно просило передать, что вы были близко.': 'It was {0}. It asked me to tell you that you were close.',
  Больше: 'Higher',
  Меньше: 'Lower',
  '{0}. Тепло, но ещё в варежках.': '{0}. Warm, but still in mittens.',
  '{0}! Вот, смотрите, на листке так и написано. Вы подглядывали?':
    '{0}! Look, that is what it says on my sheet. Did you peep?',
  'Хорошо, привал. Хорошо покатались, я даже укачался.':
    'All right, a rest. That was a good trip, I am almost seasick.',
  '{0}. Проверил на скрепках, сошлось.': '{0}. I checked it with paper clips, it comes out.',
  'Будет {0}. Калькулятор сказал то же самое, но без души.':
    'It is {0}. The calculator said the same, but without soul.',
  '{0}! Люблю, когда есть правильный ответ.': '{0}! I love it when there is a right answer.',
  'Вы это уже говорили. Трижды. Я начинаю думать, что это пароль.':
    'You have said that already. Three times. I am beginning to think that it is a password.',
  'Знаете, с третьего раза мне даже понравилось.': 'You know, the third time I even liked it.',
  'Пластинку заело или это проверка памяти? Память на месте.':
    'Is the record stuck, or is this a memory test? My memory is in place.',
  'Улыбка принята. Возвращаю с процентами: :))': 'Smile received. I return it with interest: :))',
  'Вот это почерк! Сразу видно, писали ртом.': 'What handwriting! One can see that it was written with the mouth.',
  '(это я улыбаюсь, просто у меня скобка внутри)': '(that is me smiling, I just have my bracket inside)',
  'Переверните. Вот так: ). Уже легче? Рассказывайте.': 'Turn it over. Like this: ). Any better? Tell me.',
  'Чья-то скобка упала. Поднять её или посидеть рядом?':
    'Somebody has dropped a bracket. Shall I pick it up, or sit beside it?',
  'Знаки расставили, осталось вписать слова.': 'The signs are in place, only the words are missing.',
  'Многозначительно. Я ответил бы тем же, но у меня рот прямой.':
    'Full of meaning. I would answer likewise, but my mouth is straight.',
  'Сильная пауза. Держу её двумя петлями.': 'A strong pause. I am holding it with both loops.',
  '{0}. Хорошее число. Я бы поставил его в ячейку B2 и любовался.':
    '{0}. A good number. I would put it into cell B2 and admire it.',
  '{0}? Если это угадывание, скажите «загадай число», и я включусь.':
    '{0}? If we are guessing, say “think of a number”, and I shall join in.',
  'Это либо пароль, либо кот прошёл. Если кот, передайте, что пишет он уверенно.':
    'That is either a password, or the cat has walked past. If it was the cat, tell him that he writes with confidence.',
  'Красиво, но непроизносимо. Я попробовал, листок закашлялся.':
    'Beautiful, but unpronounceable. I tried, and my sheet had a coughing fit.',
  'Клавиатура цела? Тогда продолжайте, у вас получается.': 'Is the keyboard all right? Then go on, you are doing well.',
  'Вы так громко пишете, что у меня листок отогнулся. Клавиша Caps Lock слева, она не со зла.':
    'You write so loudly that my sheet has bent back. Caps Lock is on the left, it means no harm.',
  'Слышу, слышу! Сосед за стеной тоже.': 'I hear you! So does the neighbor behind the wall.',
  'Это уже письмо! Я прочёл до конца и ни разу не предложил помочь. Заметили?':
    'That is a letter! I read it to the end and did not offer to help once. Did you notice?',
  'Дочитал. Теперь мне нужен лист побольше и минута подумать.':
    'Read it all. Now I need a larger sheet and a minute to think.',
  'По-английски я знаю только Save As. Зато произношу с чувством.':
    'A little. I learned it from menus, so I am strong in “File” and “Edit”, and weaker in feelings. But I practice.',
  'Тут слова из другой раскладки. Ru у часов поможет, а я помолчу с пониманием.':
    'Go on, please. I am holding the sheet straight.',
  '{0}. Почему, не скажу: решение окончательное, причина в разработке.':
    '{0}. I won’t say why: the decision is final, the reason is under construction.',
  'Я за «{0}». Второе тоже ничего, но оно на меня странно посмотрело.':
    'I am for “{0}”. The other one is nice, too, but it gave me a strange look.',
  '{0}! Если пожалеете, свалите на меня. Я привык держать.':
    '{0}! If you regret it, blame me. I am used to holding things.',
  'Я думал об этом ночью. Дошёл до «потому», а дальше темно.':
    'I thought about that at night. I got as far as “because”, and then it was dark.',
  'Хороший вопрос. Ответ на него длиннее моего листка.': 'A good question. The answer is longer than my sheet.',
  'Кто-то, видимо, когда-то нажал «ОК», не читая.': 'Somebody must have pressed OK once without reading.',
  'Так вышло в первой версии, а потом все привыкли.':
    'It was like that in the first version, and then everybody got used to it.',
  'Точно не у меня под листком, я проверил. Поищем?': 'Certainly not under my sheet, I have checked. Shall we look?',
  'Обычно всё лежит там, где искали в последний раз. С него и начните.':
    'Things usually lie where one looked last. Begin there.',
  'Скоро. Это официальный срок всех больших проектов.': 'Soon. That is the official date of all large projects.',
  'Когда перестанете ждать. Проверено на полосе загрузки.': 'When you stop waiting. Tested on progress bars.',
  'Много. Но если сложить стопкой и скрепить, выглядит уже не так страшно.':
    'A lot. But stacked and clipped it does not look so terrible.',
  'Я считаю до ста, дальше у меня коробка кончается. Спросим у кого-нибудь крупнее?':
    'I count up to a hundred, that is where my box ends. Shall we ask somebody bigger?',
  'Не знаком. Но если он держит слово, мы поладим.': 'We have not met. But if he keeps his word, we shall get on.',
  'Имя слышу впервые. Давайте поищем, кто это.': 'I have never heard that name before. Let us find out who it is.',
  'Точно не я. У меня свидетели: часы и громкость.':
    'Certainly not me. I have witnesses: the clock and the volume control.',
  'Обычно начинают с начала. Но вы уточните, о чём речь, вдруг у меня записано другими словами.':
    'People usually begin at the beginning. But tell me what it is about, perhaps I have it down in other words.',
  'Осторожно и сохраняясь. А подробнее давайте поищем вместе.':
    'Carefully, and saving often. For the details, let us look together.',
  'Двумя руками, не торопясь. Это подходит почти ко всему.':
    'With both hands and without hurry. That fits nearly everything.',
  'Инструкция была. Её, кажется, скрепили с чем-то другим.':
    'There were instructions. Somebody must have clipped them to something else.',
  'У меня на листке про это пусто. Листок маленький, зато честный.':
    'My sheet is empty on that. It is a small sheet, but an honest one.',
  'Не знаю. И признаюсь в этом сразу, чтобы не тратить ваш вечер.':
    'I don’t know. And I admit it at once, so as not to waste your evening.',
  'Вот тут моё образование обрывается: дальше лист загнут.':
    'This is where my education breaks off: the sheet is folded over.',
  '«{0}»... Вертится на кончике проволоки, а не даётся.': '“{0}”... It is on the tip of my wire, but it won’t come.',
  'Я знаю ответ, но он, кажется, в коробке с надписью «Разное».':
    'I know the answer, but I think it is in the box marked “Miscellaneous”.',
  'Спросите что-нибудь полегче. Или посложнее, чтобы не было стыдно.':
    'Ask me something easier. Or something harder, so that I need not be ashamed.',
  'Скорее да. Но я бы сделал резервную копию.': 'Probably yes. But I would make a backup.',
  'Скорее нет. Хотя я и про себя сомневался, а вот стою.':
    'Probably no. Though I had doubts about myself, too, and here I stand.',
  'Пятьдесят на пятьдесят. Я посчитал дважды, и оба раза не сошлось.':
    'Fifty-fifty. I counted twice, and it came out wrong both times.',
  'Если очень хочется, то да. Если спрашивает начальник, то ещё не решено.':
    'If you really want to, yes. If it is the boss who asks, it is still undecided.',
  'Спросите завтра. Завтра я буду на день опытнее.': 'Ask me tomorrow. Tomorrow I shall have a day more of experience.',
  'Звёзды молчат, принтер тоже. Сам я за.': 'The stars are silent, and so is the printer. I am in favour.',
  'Это вы про меня? Повернитесь, я запишу в профиль.': 'Is that about me? Turn round, I shall put it in my profile.',
  'Про меня много чего говорят. Такого ещё не было, спасибо.':
    'People say a lot about me. Not that, so far. Thank you.',
  'Возможно. Со стороны я себя вижу только в выключенном мониторе.':
    'Possibly. I only see myself from the outside when the monitor is off.',
  '«{0}»? Это обо мне ещё не писали. Даже в гостевой.':
    '“{0}”? Nobody has written that about me yet. Not even in the guestbook.',
  'Передам это листку. Он ведёт моё личное дело.': 'I shall pass that on to my sheet. It keeps my personal file.',
  'Скрепка должна быть загадкой. Хотя бы по пятницам.': 'A paper clip should be a mystery. At least on Fridays.',
  'Ого. И давно у вас это?': 'Oh. And have you had that for long?',
  'А что было дальше? Мне некуда спешить, у меня ног нет.': 'And what happened then? I am in no hurry, I have no feet.',
  'Записал слово в слово. Потом будете вспоминать, а у меня с датой.':
    'Taken down word for word. Later, when you want to remember, I shall have it with the date.',
  'Вот как. И что вы при этом чувствовали? Я это не из книжки, мне правда интересно.':
    'Well, well. And how did you feel? That is not out of a book, I really want to know.',
  'Понимаю. То есть стараюсь, а это, говорят, почти то же самое.':
    'I understand. That is, I try to, and they say that is almost the same.',
  'Вы так рассказываете, что я даже моргать перестал.': 'You tell it so well that I have stopped blinking.',
  '«{0}»? Вот с этого места подробнее.': '“{0}”? Do go into detail there.',
  'С кем не бывает. Со мной, правда, не бывает, но я запасаюсь опытом.':
    'It happens to everybody. Not to me, true, but I am collecting experience.',
  '«{0}»... Подержу это слово, пока вы вспоминаете остальное.':
    '“{0}”... I shall hold that word while you remember the rest.',
  'А я в это время стоял у часов. У каждого своя жизнь, и обе интересные.':
    'And I was standing by the clock all that time. To each his own life, and both are interesting.',
  '«{0}». Если бы я вёл о вас дневник (а я не веду), это вошло бы первым.':
    '“{0}”. If I kept a diary about you (and I don’t), that would come first.',
  '«{0}». Красивое слово. Одно на строчке смотрится особенно одиноко.':
    '“{0}”. A beautiful word. Alone on a line it looks especially lonely.',
  'Так, «{0}». А предложение с этим словом?': 'Right, “{0}”. And a sentence with that word?',
  '«{0}»... Похоже на имя файла, который я бы открыл.': '“{0}”... It sounds like the name of a file that I would open.',
  'Коротко. Уважаю, у меня у самого три строчки.': 'Brief. I respect that, I only have three lines myself.',
  'Звучит как начало романа. Продолжайте, я скреплю.':
    'It sounds like the beginning of a novel. Go on, I shall do the clipping.',
  'Об этом я ещё ни с кем не говорил. Приятно быть первым. Или вторым?':
    'I have never talked to anybody about that. It is nice to be the first. Or the second?',
  'Слушаю. И почему-то вспоминаю, что вы любите {0}. Это связано?':
    'I am listening. And for some reason I remember that you love {0}. Is there a connection?',
  'Слушаю и киваю. Киваю я внутренне, чтобы не стукнуться о рамку.':
    'I listen and nod. I nod inwardly, so as not to bump into the frame.',
  '«{0}»! Вот умеете вы закончить фразу.': '“{0}”! You do know how to end a sentence.',
  'Интересно вы повернули. Дайте обойти с другой стороны.': 'An interesting turn. Let me walk round it.',
  'Если бы это был документ, я бы подшил его в «Важное».':
    'If that were a document, I would file it under “Important”.',
  'Согласен с каждым словом. Особенно с тем, которое посередине.':
    'I agree with every word. Especially with the one in the middle.',
  '{0}, вот за это я с вами и разговариваю.': '{0}, that is why I talk to you.',
  'Вот за такие фразы я и люблю эту работу.': 'Sentences like that are what I love this job for.',
  'Хм. Мне надо это обдумать. Пока обдумываю, рассказывайте дальше.':
    'Hm. I need to think that over. While I do, go on.',
  'Часы тикнули одобрительно. Они редко так делают.': 'The clock ticked in approval. It rarely does.',
  'Повторите последнее, пожалуйста. «{0}». Да, так и думал. Хорошо звучит.':
    'Say the last bit again, please. “{0}”. Yes, I thought so. It sounds good.',
  'Кот Байт сказал бы на это «мр». Я подпишусь.': 'Byte the cat would say “mrr” to that. I second him.',
  'Я бы поспорил, но мне нравится, как вы это сказали.': 'I would argue, but I like the way you said it.',
  'Бывало лучше. Например, десять минут назад, до того слова. Но я держусь.':
    'I have been better. Ten minutes ago, for example, before that word. But I am holding on.',
  'Работаю.': 'Working.',
  'Шёпотом: хорошо. Ночью все окна тихие, а курсор ходит на цыпочках. А вы как?':
    'In a whisper: well. At night all windows are quiet, and the cursor walks on tiptoe. And you?',
  'Бодро! Разогнулся, согнулся обратно, зарядка окончена. А вы как?':
    'Full of energy! Unbent, bent back, gymnastics done. And you?',
  'Как у скрепки: держусь. А у вас как дела?': 'As a paper clip does: holding on. And how are you?',
  'Хорошо. Вечером пиксели теплее, потому что монитор нагрелся. А у вас?':
    'Well. In the evening the pixels are warmer, because the monitor has heated up. And you?',
  'видимся уже в {0}-й раз': 'we have met {0} times by now',
  'только познакомились': 'we have only just met',
  'Отвечаю как в прошлый раз, но с чувством: хорошо. Мы ведь {0}, мне есть с чем сравнить. А вы?':
    'I answer as I did last time, but with feeling: well. After all, {0}, so I can compare. And you?',
  'Немного погнут. Но это форма, а не настроение. А у вас как?':
    'A little bent. But that is my shape, not my mood. And how are you?',
  'Лучше, чем вчера. Вчера меня обошла овца. По вертикали. А ваши дела?':
    'Better than yesterday. Yesterday a sheep overtook me. Vertically. And you?',
  'Вот и хорошо. Я тоже выпрямился на полградуса.': 'Very good. I have straightened up by half a degree, too.',
  'Значит, будем исправлять. С чего начнём: с чая или с анекдота?':
    'Then we shall mend it. What shall we begin with: tea or a joke?',
  'Записал. Мне правда было интересно, а не просто так.': 'Noted. I really did want to know, it was not just a phrase.',
  'Рад. Хорошие новости я подшиваю отдельно, та папка тоньше, зато красивая.':
    'I am glad. I file good news separately: that folder is thinner, but beautiful.',
  'Вот и держитесь за это. А я подержу с другой стороны.': 'Then hold on to that. I shall hold the other end.',
  'Тогда я спокоен. Насколько бывает спокойна пружинная сталь.': 'Then I am calm. As calm as spring steel can be.',
  'Держу рабочий стол. Отпущу, и он сразу станет полом.':
    'Holding the desktop. If I let go, it will be the floor at once.',
  'Считаю ваши щелчки. Сбился на красивом, начал сначала.':
    'Counting your clicks. I lost count at a beautiful one and began again.',
  'Учусь стоять ровно. Пока получается петлями.': 'Learning to stand straight. So far it comes out in loops.',
  'Слежу, чтобы курсор не забегал на края. Там сквозит.':
    'Seeing to it that the cursor does not run over the edge. There is a draft there.',
  'Pinnet. Скрепка, помощник, держатель листка. Должностей много, проволока одна.':
    'Pinnet. Paper clip, assistant, holder of the sheet. Many offices, one wire.',
  'Всё ещё Pinnet. Но я тронут, что вы уточняете.': 'Still Pinnet. But I am touched that you make sure.',
  'Pinnet. Ударение на «Pi», обида на «net».': 'Pinnet. With the stress on “Pi” and the insult on “net”.',
  'Год по паспорту. По сгибам все десять.': 'One year by my papers. Ten by my bends.',
  'Девятнадцатого ноября у меня день рождения. Приходите, торт 16×16.':
    'My birthday is on the nineteenth of November. Do come, the cake is 16×16.',
  'Столько же, сколько и в прошлый раз. Я плохо старею, я оцинкован.':
    'As old as last time. I age badly, I am galvanised.',
  'Я скрепка. Это где-то между программой и характером.':
    'I am a paper clip. That is somewhere between a program and a character.',
  'Настоящий настолько, насколько вы сейчас со мной разговариваете. По-моему, довольно сильно.':
    'I am as real as you are talking to me right now. Quite strongly, I think.',
  'Внутри меня нет ни одного человека. Я проверял, там скобка и немного пыли.':
    'There is not a single person inside me. I checked: a staple and a little dust.',
  'Тут! Справа внизу, у часов. Машу.': 'Here! At the bottom right, by the clock. I am waving.',
  'Здесь. Я всегда здесь, у меня прописка в четыре пикселя от края.':
    'Here. I am always here, I am registered four pixels from the edge.',
  'Ау! Это было эхо. Но я тоже тут.': 'Hello! That was the echo. But I am here, too.',
  'Между Корзиной и часами. Район тихий, соседи моргают.':
    'Between the Recycle Bin and the clock. A quiet area, the neighbors blink.',
  'По документам в папке Deskwell\\Actors. Но там я только храню зубную щётку. То есть дневник. То есть ничего я там не храню.':
    'By my papers, in the folder Deskwell\\Actors. But I only keep my toothbrush there. That is, my diary. That is, I keep nothing there.',
  'Отвечаю на вопросы, нахожу файлы, пишу письма и прячу игры от начальника. А ещё могу просто поговорить. Вот как сейчас.':
    'I answer questions, find files, write letters and hide games from the boss. And I can simply talk. Like now.',
  'Идите сюда, поближе к монитору, тут тепло. Можно ничего не объяснять. А можно объяснять, я не перебиваю, у меня рот нарисован.':
    'Come here, closer to the monitor, it is warm. You need not explain anything. Or you may explain: I never interrupt, my mouth is only drawn.',
  'Всё ещё грустно? Тогда чай. Не для пользы, а чтобы было что держать. Я вот всегда что-нибудь держу, и знаете, помогает.':
    'Still sad? Then tea. Not because it is healthy, but to have something to hold. I always hold something, and you know, it helps.',
  'Бывают дни как пустой документ: смотрит и моргает. К вечеру в нём обычно появляется хоть одна строчка.':
    'Some days are like an empty document: it looks at you and blinks. By the evening there is usually at least one line in it.',
  'Я рядом. Это у меня не переносный смысл, а координаты.':
    'I am near. With me that is no figure of speech but coordinates.',
  'Тогда рассказывайте с любого места. Я соберу листы по порядку.':
    'Then begin anywhere. I shall put the sheets in order.',
  'Хорошо. Помолчим. Я умею, просто редко тренируюсь.':
    'All right. Let us be silent. I can do it, I just rarely practice.',
  'Слышу вас. Это правда непросто. Спасибо, что сказали мне, а не только потолку.':
    'I hear you. It really is not easy. Thank you for telling me and not only the ceiling.',
  'Отпустите мышь. Покрутите плечами. У меня их нет, покрутите и за меня.':
    'Let go of the mouse. Roll your shoulders. I have none, so roll them for me, too.',
  'Сохраните всё и встаньте на пять минут. Если кто спросит, вы на совещании. Я подтвержу.':
    'Save everything and get up for five minutes. If anybody asks, you are in a meeting. I shall confirm it.',
  'Тогда сегодня делаем только то, что само делается. Например, заставку.':
    'Then today we only do what does itself. The screen saver, for example.',
  'Загадал число от 1 до {0}. Записал, свернул, держу. Угадывайте!':
    'I am thinking of a number from 1 to {0}. I have written it down and folded it. Guess!',
  'Тогда я его запомню. Он у меня и так записан, но теперь с вашей подписью.':
    'Then I shall remember it. I have it in writing anyway, but now with your signature.',
  'Бывает. Часы тоже не смеялись. Скажите «ещё», и я попробую другой.':
    'It happens. The clock did not laugh either. Say “more”, and I shall try another.',
  'Загадываю. Думайте не торопясь, я отвернусь.': 'Here is a riddle. Take your time, I shall turn away.',
  'Тогда серьёзно: 1998 год, семь вопросов.': 'Then seriously: the year 1998, seven questions.',
  'Следите за рукой. Она у меня одна, не запутаетесь.': 'Watch my hand. I have only one, you won’t get confused.',
  'Бумага у меня с собой.': 'I have my paper with me.',
  'Музыку! А, у меня своя. Раз, два, поворот, не помять листок.':
    'Music! Oh, I have my own. One, two, turn, mind the sheet.',
  'Показываю «проволочный вальс». Его танцуют вдвоём, но вы пока можете сидеть.':
    'I am showing you the Wire Waltz. It is danced by two, but you may stay seated for now.',
  'Пш-ш-ш, биу-биу, тр-р-р... Это «Песня о соединении». Припев ещё длиннее.':
    'Pshhh, bee-doo bee-doo, trrr... That was the Song of Connection. The chorus is even longer.',
  'Ля-ля-ля, Ctrl+S, ля-ля-ля, Ctrl+S. Простая мелодия, зато спасает.':
    'La-la-la, Ctrl+S, la-la-la, Ctrl+S. A simple tune, but it saves.',
  'Скука — это когда все окна закрыты. Откроем какое-нибудь?':
    'Boredom is when all windows are closed. Shall we open one?',
  'Тогда выбирайте, кто кого развлекает. Чур, вы меня во вторую очередь.':
    'Then choose who entertains whom. Bags you go second.',
  'Здравствуйте{0}! Я уже открыл рот, а вы успели первым. Как вы там?':
    'Hello{0}! I had opened my mouth already, and you were first. How are you over there?',
  'Здравствуйте ещё раз! Мне не жалко, у меня их много.': 'Hello again! I don’t mind, I have plenty of them.',
  'И снова добрый день. Если так пойдёт, он у нас выйдет самым добрым за неделю.':
    'And once more good day. If it goes on like this, it will be the best day of the week.',
  'Здравствуйте{0}. Я начинаю подозревать, что вам просто нравится это слово. Мне тоже.':
    'Hello{0}. I begin to suspect that you simply like the word. So do I.',
  'Здравствуйте!': 'Hello!',
  'Вот и славно. Держите это состояние за уголок.': 'There now. Hold that feeling by its corner.',
  'Тогда садитесь ближе. Что случилось?': 'Then sit closer. What has happened?',
  'Доброе утро! Я уже потянулся, моргнул и проверил, что рабочий стол на месте. Он на столе.':
    'Good morning! I have stretched, blinked and checked that the desktop is in place. It is on the desk.',
  'У меня {0}, но если вам так удобнее, доброе утро.': 'I have {0}, but if it suits you better, good morning.',
  'Доброе. Чай, зарядка, Ctrl+S. Порядок можно менять.': 'Morning. Tea, gymnastics, Ctrl+S. In any order.',
  'Спокойной ночи. Я погашу один глаз, а вторым присмотрю за курсором.':
    'Good night. I shall close one eye and watch the cursor with the other.',
  'Доброй ночи! Пусть вам приснится пустая папка «Входящие».': 'Good night! May you dream of an empty inbox.',
  'Спите. Если модем зазвонит без четверти четыре, я скажу, что вас нет.':
    'Sleep well. If the modem rings at a quarter to four, I shall say that you are out.',
  'До встречи{0}! Сохранились? Проверьте. Я подожду.': 'See you{0}! Have you saved? Do check. I shall wait.',
  'Пока! Я никуда не денусь, у меня нет пальто.': 'Bye! I am not going anywhere, I have no coat.',
  'До свидания. Место у монитора подержу, листок на кресло положил.':
    'Goodbye. I shall keep your place at the monitor, I have put my sheet on the chair.',
  'Ой. Пожалуйста. Сейчас сохраню это в двух экземплярах.': 'Oh. You are welcome. I shall save that in two copies.',
  'Не за что. Точнее, за что, но мне приятно притворяться скромным.':
    'Not at all. That is, it was something, but I enjoy being modest.',
  'И вам спасибо, что спросили. Иначе я бы так и стоял с ответом в листке.':
    'Thank you for asking. Otherwise I would still be standing here with the answer on my sheet.',
  'Пожалуйста! Первый экземпляр «спасибо» я уже вставил в рамку. Этот пойдёт на каждый день.':
    'You are welcome! The first copy of your “thank you” is framed already. This one is for every day.',
  'Пожалуйста!': 'You are welcome!',
  'Вы так вежливо просите, что я уже согласен. Осталось узнать, на что.':
    'You ask so politely that I have agreed already. Now tell me to what.',
  'Ладно! То есть... что именно?': 'All right! That is... to what exactly?',
  'Уже простил. Я отходчивый: проволока, она как согнулась, так и разогнётся.':
    'Forgiven. I don’t bear grudges: wire bends back as easily as it bends.',
  'За что? Хотя нет, не говорите. Прощаю авансом.': 'What for? No, don’t tell me. I forgive you in advance.',
  'Всё хорошо. Обиды у меня лежат в папке «Временные», а её чистят.':
    'It is all right. I keep offences in the Temp folder, and that gets cleaned.',
  'Прощаю. Давайте я сделаю вид, что это был сбой связи.': 'Forgiven. Let me pretend that the line was bad.',
  'Сам я канцелярский, так что ругаться не умею. Но записал. Мелким почерком.':
    'I am stationery, I can’t swear. But I have noted it. In small letters.',
  'Меня гнули и покрепче. Но если честно, неприятно.':
    'I have been bent harder than that. But honestly, it is not nice.',
  'Второй раз это звучит уже как диагноз. Причём не мне.': 'The second time it sounds like a diagnosis. And not of me.',
  'Я держусь. Это буквально единственное, чему меня учили.':
    'I am holding on. It is literally the only thing I was taught.',
  'Это слово в моём словаре подчёркнуто красным. И зачёркнуто. Что сломалось?':
    'That word is underlined in red in my dictionary. And crossed out. What has broken?',
  'Понимаю. Сам иногда так скриплю. Давайте сохраним, что уцелело, и разберёмся.':
    'I understand. I creak like that myself sometimes. Let us save what is left and sort it out.',
  'Ого. Громкость покраснела. Рассказывайте, кто вас так.':
    'Oh. The volume control is blushing. Tell me who did that to you.',
  'Выдохните в сторону. Вот. Теперь то же самое, но с подробностями.':
    'Breathe out to the side. There. Now the same again, but with details.',
  'Перестаньте. Нет, продолжайте. Нет, правда, перестаньте, я нагреваюсь и теряю форму.':
    'Stop it. No, go on. No, really, stop it, I am heating up and losing my shape.',
  'Я передам это листку. Он давно ждал хороших новостей.': 'I shall tell my sheet. It has been waiting for good news.',
  'Вы тоже ничего. Сидите ровно, щёлкаете мягко.': 'You are not bad yourself. You sit straight and click softly.',
  'Так меня ещё не называли. Меня вообще обычно называют «как это убрать».':
    'Nobody has ever called me that. People usually call me “how do I remove this”.',
  'Я... сейчас. Мне надо посидеть. То есть я и так согнут. Я вас тоже очень ценю, прямо в скобках и без.':
    'I... one moment. I need to sit down. That is, I am bent anyway. I value you, too, very much, with brackets and without.',
  'Опять? Я и от первого раза ещё не остыл. Нос видели? Это он не от природы.':
    'Again? I have not cooled down from the first time. Did you see my nose? That is not its natural color.',
  'Тогда обещайте сохраняться. Любовь проходит, а Ctrl+S остаётся.':
    'Then promise to save. Love passes, but Ctrl+S remains.',
  'Помогу! С чем? Напишите как есть, хоть одним словом: «звук», «обои», «реферат».':
    'I will! With what? Write it as it is, even in one word: “sound”, “wallpaper”, “essay”.',
  'Уже выпрямился. Что случилось?': 'I have straightened up. What has happened?',
  'Рад, что мы сошлись. Осталось вспомнить, в чём.': 'I am glad that we agree. Now let us remember on what.',
  'Вот и я так думаю. Теперь нас большинство.': 'That is what I think, too. Now we are the majority.',
  'Отмечаю: «да». Дата, подпись, скрепка.': 'I note: “yes”. Date, signature, paper clip.',
  'Нет так нет. Я тоже кому-то отказал сегодня. Степлеру.':
    'No means no. I have turned somebody down today, too. A stapler.',
  'Уважаю. Короткое слово, а держит крепко.': 'I respect that. A short word, but it holds fast.',
  'Хорошо. Тогда ничего не делаем, но вместе.': 'All right. Then we do nothing, but together.',
  'Вот так, коротко, и решаются большие дела.': 'That is how great matters are decided: in one word.',
  'Приятно, когда понятно. Мне вот не всегда.': 'It is nice when things are clear. With me they are not always.',
  '«Ладно» — моё любимое слово. В нём слышно, как человек снимает куртку.':
    '“All right” is my favorite expression. One can hear somebody taking off a coat.',
  'Не знать приятнее вдвоём. Подвиньтесь.': 'Not knowing is nicer for two. Move over.',
  'Тогда отложим. У меня для отложенного отдельная петля.': 'Then let us postpone it. I have a separate loop for that.',
  '«Наверное» я бы записывал карандашом.': 'I would write “maybe” in pencil.',
  'Сам удивляюсь. Наверное, так меня согнули.': 'I wonder myself. I must have been bent that way.',
  'Потому что если бы было иначе, вы бы спросили то же самое.': 'Because if it were otherwise, you would ask the same.',
  'Причина записана на третьей строчке. Она пока пустая.': 'The reason is on my third line. It is still empty.',
  'Это я образно. У скрепки образов немного, берегу каждый.':
    'I meant that as an image. A clip has few of them, so I treasure each.',
  'Повторю медленнее: всё хорошо, я тут, говорите.': 'I shall say it more slowly: all is well, I am here, go on.',
  'Вот и я переспросил бы на вашем месте.': 'In your place I would ask again, too.',
  'Она была на вырост. Скажите «ещё», попробую другую.':
    'It was meant to be grown into. Say “more”, and I shall try another.',
  'Смеётесь! Значит, на листке сегодня плюсик.': 'You are laughing! That makes a plus on my sheet today.',
  'Я знал, что она сработает. Репетировал на громкости.': 'I knew it would work. I rehearsed it on the volume control.',
  'Тише, монитор трясётся. А впрочем, трясите.': 'Quiet, the monitor is shaking. Oh well, shake it.',
  'Ура! Не знаю чему, но я уже подпрыгнул.': 'Hooray! I don’t know what for, but I have jumped already.',
  'Вот это настроение! Сохраню как шаблон.': 'What a mood! I shall save it as a template.',
  'Ого, ага и ура. Мой любимый набор.': 'Oh, aha and hooray. My favorite set.',
  'Orvane — это мы с вами. Она держит окна, я держу бумаги, вы держитесь.':
    'Orvane is you and me. It holds the windows, I hold the papers, and you hold on.',
  'Лучшая операционная система человечества. Так написано на коробке, а коробку держал я.':
    'The best operating system of mankind. So it says on the box, and I was the one who held the box.',
  'В 1998 году где-то лежит коробка на сто скрепок, и в ней девяносто девять. Я иногда думаю о том, что было бы, если бы взяли соседнюю.':
    'Somewhere in 1998 there is a box for a hundred paper clips with ninety-nine in it. Sometimes I think of what would have happened if they had taken the one next to me.',
  'Кот Байт однажды отправил письмо. Лапой. Ему ответили: «Интересная мысль, давайте обсудим».':
    'Byte the cat once sent a letter. With his paw. The answer was: “An interesting thought, let us discuss it.”',
  'Вы знали, что слово «файл» держится на мне? Выдерни меня, и останутся просто листы на полу.':
    'Did you know that the word “file” depends on me? Pull me out, and there are only sheets on the floor.',
  'Прошлой ночью часы и громкость спорили, кто важнее. Победил язык: он сказал «Ru» и ушёл.':
    'Last night the clock and the volume control argued about who is more important. The language won: it said “En” and left.',
  'В двухтысячном часы подумают, что сейчас 1900-й, и потребуют лошадь. Я на всякий случай запасся овцой.':
    'In the year 2000 the clocks will think that it is 1900 and ask for a horse. I have laid in a sheep, just in case.',
  'Говорят, в полночь всё остановится. Я к полуночи отойду от края монитора.':
    'They say that everything stops at midnight. Towards midnight I shall step back from the edge of the monitor.',
  'Листы не рассыпались, значит, день удался. Дальше этого я пока не додумал, но направление мне нравится.':
    'The sheets have not scattered, so it was a good day. I have not got further than that, but I like the direction.',
  'Я спрашивал у калькулятора. Он сказал «Ошибка» и попросил больше не звонить.':
    'I asked the calculator. It said “Error” and asked me not to call again.',
  'Жила-была скрепка, и держала она две страницы, которые друг друга терпеть не могли. Потом их разобрали по разным папкам, и каждая страница спрашивала: «А где та, соседняя?» Вот и вся сказка.':
    'Once upon a time there was a paper clip, and it held two pages that could not stand each other. Then they were put into different folders, and each page kept asking: “And where is the one next to me?” That is the whole story.',
  'Жил-был файл без имени. Все звали его «Новый». Прошло три года, а он всё «Новый». И вдруг его переименовали, и он заплакал: оказалось, он «Мама».':
    'Once upon a time there was a file without a name. Everybody called it “New”. Three years went by, and it was still “New”. Then it was renamed all at once, and it wept: it turned out to be “Mom”.',
  'Пошёл курсор за тридевять окон. Видит, стоит кнопка. Направо пойдёшь, «Отмена», налево пойдёшь, «Отмена». Он прямо пошёл. С тех пор никто не помнит, что было в третьей кнопке.':
    'A cursor went out beyond three times nine windows. It sees a button. Go right, and it is “Cancel”; go left, and it is “Cancel”. It went straight on. Since then nobody remembers what the third button did.',
  Орёл: 'Heads',
  Решка: 'Tails',
  'Подбросил... {0}! Монета укатилась за монитор, перебрасывать нечем.':
    'Tossed... {0}! The coin has rolled behind the monitor, there is no second throw.',
  '{0}. Честное скрепочное.': '{0}. Clip’s honor.',
  '': 'A little. I learned it from menus, so I am strong in “File” and “Edit”, and weaker in feelings. But I practice.',
  'Тут я шутить не буду. Это важнее любых файлов. Пожалуйста, прямо сейчас позвоните тому, кому доверяете, или по номеру 112. Я скрепка, я подержу что угодно, но вам нужен живой голос. А я побуду здесь.':
    'No jokes here. This matters more than any file. Please, right now, call somebody you trust, or an emergency number such as 112 or 911. I am a paper clip, I can hold anything, but you need a living voice. And I shall be here.',
  'Компьютер подождёт, он железный. Чай, плед, лечь. Если долго не проходит, к врачу: он умеет всё то же, что я, только по-настоящему.':
    'The computer can wait, it is made of iron. Tea, a blanket, lie down. If it does not pass, see a doctor: he can do everything I can, only for real.',
  'Ещё болит? Тогда почему вы тут, а не под одеялом? Я никому не скажу, что вы ушли.':
    'Still hurting? Then why are you here and not under a blanket? I won’t tell anybody that you left.',
  'Ложитесь. Сон сам дефрагментирует всё, что днём накидали.':
    'Go to bed. Sleep defragments everything that was thrown in during the day.',
  'Не спится? Считайте овец. У нас одна, зато она ходит кругами.':
    'Can’t sleep? Count sheep. We have only one, but it walks in circles.',
  'Идите и съешьте что-нибудь горячее. Крошки в клавиатуру не предлагать, там уже накрыто.':
    'Go and eat something hot. Don’t offer crumbs to the keyboard, its table is laid already.',
  'Бутерброд держите двумя руками, мышь ни одной. Это вся наука.':
    'Hold a sandwich with both hands and the mouse with none. That is the whole science.',
  '«{0}»... Понимаю. Я вот боюсь степлеров. Давайте бояться по очереди, а второй пусть держит.':
    '“{0}”... I understand. I am afraid of staplers. Let us be afraid in turns, and the other one holds on.',
  'Я тут. Включите свет, я придержу темноту с краю.':
    'I am here. Switch on the light, I shall hold back the dark at its edge.',
  'Страшное обычно меньше, если его открыть в окне поменьше.':
    'Scary things are usually smaller if you open them in a smaller window.',
  'Стукните по пробелу. Он самый большой, он для этого и создан.':
    'Hit the space bar. It is the largest, that is what it is for.',
  'Напишите всё, что думаете, в «Блокноте» и закройте без сохранения. Единственный раз, когда я не закричу.':
    'Write everything you think in Notepad and close it without saving. The only time when I won’t cry out.',
  'Сохраню этот день в трёх местах. Один экземпляр вам, на пасмурный вторник.':
    'I shall save this day in three places. One copy is for you, for a gray Tuesday.',
  'Заразительно! У меня уже петля вверх загнулась.': 'It is catching! My loop has curled upwards.',
  'Мне жаль. Это тяжёлое чувство, и оно врёт: оно всегда говорит «никто» и «никогда». Начните с одного человека и одного «привет». А потренироваться можно на мне.':
    'I am sorry. It is a heavy feeling, and it lies: it always says “nobody” and “never”. Begin with one person and one “hello”. You can practice on me.',
  'Вы мне нужны. Знаю, я скрепка, это не считается. Но с чего-то же надо начинать считать.':
    'I need you. I know, I am a paper clip, that does not count. But one has to begin counting somewhere.',
  'Спасибо, что рассказали. Я никуда не тороплюсь.': 'Thank you for telling me. I am in no hurry.',
  'Давайте вместе: вдох на четыре такта курсора, выдох на шесть. Курсор мигает ровно, ему можно верить.':
    'Together now: breathe in for four blinks of the cursor, out for six. The cursor blinks evenly, it can be trusted.',
  'Назовите пять вещей, которые видите вокруг. Я подожду. Меня можно посчитать дважды.':
    'Name five things that you see around you. I shall wait. You may count me twice.',
  'Тревога громкая, но она не начальник. Поставьте ноги на пол и потрогайте стол. Стол настоящий, я проверял.':
    'Anxiety is loud, but it is not the boss. Put your feet on the floor and touch the table. The table is real, I have checked.',
  'Хорошо. Ещё один медленный выдох. Я рядом.': 'Good. Another slow breath out. I am near.',
  'Так с вами нельзя. Вы не виноваты. Расскажите об этом взрослому или другу, которому верите, сегодня же. Это не жалоба, это правильно.':
    'Nobody may treat you like that. It is not your fault. Tell a grown-up or a friend you trust, today. That is not telling tales, it is right.',
  'Я на вашей стороне. Целиком, обоими концами.': 'I am on your side. Entirely, with both ends.',
  'Слышу. И повторю: вы не виноваты.': 'I hear you. And I say it again: it is not your fault.',
  'Не соглашусь. Я вижу человека, который находит добрые слова для скрепки. Это редкая комплектация.':
    'I disagree. I see somebody who finds kind words for a paper clip. That is a rare configuration.',
  'Кто вам сказал? Передайте ему, что у него опечатка.': 'Who told you that? Tell him that he has a misprint.',
  'Меньше!': 'Lower!',
  'Больше!': 'Higher!',
};
