/*
 * Holds encyclopedia entries about software, plus one on recursion, as plain data keyed by a short
 * slug. Each entry pairs a full Russian text with an English one, and the two are written
 * separately rather than line by line. The strings mix HTML tags with wiki marks: [[slug|label]]
 * points to an entry by its key, and {{ref|n}} points into the references list of the same
 * language. Nothing runs here beyond building the object, and the type import is erased at compile
 * time, so the module has no runtime dependency through it.
 */
import type { Article } from '../article.ts';

/**
 * Renaming a key breaks links: [[recursion|Рекурсия]] names the key, not the title or an alias.
 * That entry links to itself on purpose, so code that follows links must remember visited slugs or
 * it never ends. Russian and English sections cannot be paired by index: notepad has three against
 * one, and skyglass has an empty English list with all its text in the lead. Template literals
 * keep line breaks and leading spaces, so continuation lines start at column zero; indenting them
 * would shift the columns inside the pre blocks of stepbasic and tracker. The english array in
 * talk holds author, subject, message, in that order.
 */
export const programs: Record<string, Article> = {
  notepad: {
    category: 'software',
    ru: {
      title: 'Блокнот',
      lead: `<b>Блокнот</b> — программа, которая записывает буквы и больше ничего. За это её любят люди, уставшие от программ, которые умеют всё.`,
      sections: [
        {
          title: 'Применение',
          content: `Списки покупок, исходные тексты, письма, которые сначала надо написать сердито, а потом не отправить. Треть [[homepage|домашних страниц]] Сети сделана в Блокноте, и их авторы сообщают об этом на каждой странице, с кнопкой.`,
        },
        {
          title: 'Клавиша F5',
          content: `Вставляет время и дату. Строитель Анатолий из [[burrowtown|Burrowtown]] ведёт так журнал мотоцикла. В записи от 11 июля 1998 года сказано: «проехал четыре метра». Время стоит до минуты.`,
        },
        {
          title: 'Критика',
          content: `Не проверяет ошибки. Сторонники считают это уважением.`,
        },
      ],
    },
    en: {
      title: 'Notepad',
      lead: `<b>Notepad</b> is a program that writes letters and nothing else. It is loved by people who are tired of programs that can do everything.`,
      sections: [
        {
          title: 'Use',
          content: `Shopping lists, source code, and letters that must first be written in anger and then not sent. F5 puts in the time and the date. It does not check your spelling; its friends regard this as respect.`,
        },
      ],
    },
  },
  skyglass: {
    category: 'software',
    ru: {
      title: 'Skyglass',
      lead: `<b>Skyglass 6</b> — браузер для большой Сети, той, что за забором. Маленькую, домашнюю, показывает [[voyant|Voyant]].`,
      sections: [
        {
          title: 'Большая Сеть',
          content: `Страницы там грузятся со всего света, моргают и хотят, чтобы вы приняли печенье. Пользователи, попавшие туда впервые, говорят две вещи: «Сколько всего!» и «А где у них гостевая?»`,
        },
        {
          title: 'Шестая версия',
          content: `Пятой не было. По официальному объяснению [[quorvex|Quorvex]], пятую показали руководству, руководство сказало: «Почти», и программисты обиделись вперёд.`,
        },
      ],
    },
    en: {
      title: 'Skyglass',
      lead: `<b>Skyglass 6</b> is the browser for the big Net beyond the fence. The small one at home is shown by [[voyant|Voyant]]. There was no version 5: it was shown to the management, the management said "almost", and the programmers took offence in advance.`,
      sections: [],
    },
  },
  stepbasic: {
    category: 'software',
    aliases: ['basic'],
    ru: {
      title: 'Stepbasic',
      lead: `<b>Stepbasic</b> — язык программирования, на котором первую программу пишут за минуту, а вторую всю жизнь.`,
      sections: [
        {
          title: 'Первая программа',
          content: `<pre>10 PRINT "Я ТУТ"
20 GOTO 10</pre>

Выполняется до прихода родителей. С неё начинали все, включая людей, которые теперь говорят, что GOTO вреден. Они просто помнят, как им влетело за [[monitor|монитор]].`,
        },
        {
          title: 'Номера строк',
          content: `Идут через десять, чтобы между ними поместилось то, что забыл. Опытный программист забывает ровно девять вещей{{ref|1}}. Десятая называется «переделать всё заново».`,
        },
        {
          title: 'Рисование и музыка',
          content: `CIRCLE рисует круг, PLAY играет ноты, F5 запускает. [[glitchpress|Glitchpress]] напечатал программу «Тоннель», в которой есть и то и другое, и сестра, которая это видела.`,
        },
      ],
      references: ['Если вещей больше, строки перенумеровывают. Это тоже считается работой.'],
    },
    en: {
      title: 'Stepbasic',
      lead: `<b>Stepbasic</b> is a programming language in which the first program takes a minute and the second a lifetime.`,
      sections: [
        {
          title: 'The first program',
          content: `<pre>10 PRINT "I AM HERE"
20 GOTO 10</pre>

It runs until the parents come. Lines are numbered in tens, so that there may be room for what was forgotten. An experienced programmer forgets exactly nine things.`,
        },
      ],
    },
  },
  tracker: {
    category: 'software',
    aliases: ['patternmill'],
    ru: {
      title: 'Трекер',
      lead: `<b>Трекер</b> — программа, в которой музыку пишут столбиком. Ноты едут снизу вверх, композитор едет домой последним автобусом.`,
      sections: [
        {
          title: 'Запись',
          content: `<pre>C-4 01 ..  | --- .. ..
--- .. ..  | E-4 02 ..
G-4 01 ..  | --- .. ..
--- .. ..  | (пришёл кот) 00 ..</pre>

Каждая строка это шестнадцатая доля, каждый столбец инструмент. Бухгалтеры осваивают Patternmill за вечер и всхлипывают на припеве.`,
        },
        {
          title: 'Школа двух пальцев',
          content: `Нижний ряд [[keyboard|клавиатуры]] играет одну октаву, верхний другую. На букве «ё» нот нет, зато там паузы, и некоторые считают их лучшими.`,
        },
        {
          title: 'Имя файла',
          content: `Мелодии называют final.ptm, final2.ptm, final2_normal.ptm. Лучшая обычно лежит в файле test.`,
        },
      ],
    },
    en: {
      title: 'Tracker',
      lead: `A <b>tracker</b> is a program in which music is written in columns. Accountants learn it in an evening and weep at the chorus. The best tune is usually in the file called test.`,
      sections: [],
    },
    talk: [
      {
        author: 'Байт-тётя',
        subject: 'Пауза',
        message: 'Преподаю сольфеджио. Про «ё» подтверждаю.',
        english: ['Auntie Byte', 'The rest', 'I teach solfeggio. I can confirm the part about the letter "ё".'],
        date: '19.11.1998 22:22',
      },
    ],
  },
  archiver: {
    category: 'software',
    aliases: ['cratewise'],
    ru: {
      title: 'Архиватор',
      lead: `<b>Архиватор</b> складывает файлы так, что они занимают меньше места. С чемоданами не работает, проверено в 1997 году на Казанском вокзале.`,
      sections: [
        {
          title: 'Принцип',
          content: `Если в тексте сорок раз подряд написано «ха», можно написать «ха, 40». Отчёты сжимаются лучше стихов. Любовные письма лучше отчётов.

Картинки и [[mp3|песни]] почти не сжимаются: их уже сидели и сжимали другие люди.`,
        },
        {
          title: 'Архив в архиве',
          content: `Архив, сжатый ещё раз, становится чуть больше. Школьник из Рязани сжимал диплом брата восемь раз, чтобы поместился на [[floppy|дискету]], и получил две дискеты и брата.`,
        },
        {
          title: 'Пароль',
          content: `На архив ставят пароль. Забытый пароль превращает архив в сувенир.`,
        },
      ],
    },
    en: {
      title: 'Archiver',
      lead: `An <b>archiver</b> packs files so that they take less room. It does not work with suitcases. Where a text says "ha" forty times, one can write "ha, 40". Reports pack better than poems, and love letters better than reports.`,
      sections: [],
    },
  },
  twopanes: {
    category: 'software',
    aliases: ['paneward'],
    ru: {
      title: 'Двухпанельник',
      lead: `<b>Двухпанельник</b> — программа, где слева то, что есть, а справа то, куда. Люди, выросшие на ней, так же укладывают гараж.`,
      sections: [
        {
          title: 'F5 и F6',
          content: `F5 копирует, F6 переносит. Между ними полсантиметра и вся ваша курсовая. Поэтому перед нажатием владельцы Paneward на секунду поднимают палец, как пианисты.`,
        },
        {
          title: 'Раскол',
          content: `Существуют люди, которые таскают файлы [[mouse|мышью]], и люди, которые не таскают. Смешанные браки прочны: пока один ищет окно, второй уже помыл посуду.`,
        },
      ],
    },
    en: {
      title: 'Two-pane manager',
      lead: `A <b>two-pane manager</b> shows what there is on the left, and where it is going on the right. F5 copies, F6 moves; between them lie half a centimetre and your whole thesis.`,
      sections: [],
    },
  },
  antivirus: {
    category: 'software',
    aliases: ['sentrel'],
    ru: {
      title: 'Антивирус',
      lead: `<b>Антивирус</b> — программа, которая ходит по диску и спрашивает у каждого файла документы.`,
      sections: [
        {
          title: 'Sentrel',
          content: `Самый известный, Sentrel 3.0, написали ветеринары лаборатории Velderin. Отсюда спокойный тон, слова «больно не будет» и свинья Марфа, которая первой замечает неладное.`,
        },
        {
          title: 'Базы',
          content: `Новые вирусы появляются каждую неделю, поэтому базы надо обновлять. Антивирус с базами прошлого года похож на вахтёра, который помнит в лицо всех, кто уволился.`,
        },
        {
          title: 'Карантин',
          content: `Подозрительный файл сажают в карантин. Там он сидит вместе с [[tarvik|Тарвиком]], вашим рефератом и игрой, которую принёс Бабай. Реферат выпускают первым: осмотр показал, что он безвреден и ни о чём.`,
        },
      ],
    },
    en: {
      title: 'Antivirus',
      lead: `An <b>antivirus</b> walks over the disk and asks each file for its papers. The best known, Sentrel, was written by vets: hence the calm voice, the words "this will not hurt" and Marfa the pig.`,
      sections: [
        {
          title: 'Fresh lists',
          content: `An antivirus with last year's lists is like a doorkeeper who knows the faces of everybody who has left the company.`,
        },
      ],
    },
  },
  spreadsheet: {
    category: 'software',
    aliases: ['cellwright'],
    ru: {
      title: 'Электронная таблица',
      lead: `<b>Электронная таблица</b> — лист в клетку, который считает сам и краснеет, если его спросили глупость.`,
      sections: [
        {
          title: 'Формула',
          content: `Начинается со знака «равно». Дальше у каждого своё. Формула, которую написал уволившийся коллега, занимает две строки и держит на себе весь отдел; её не трогают, с ней здороваются.`,
        },
        {
          title: 'Решётки',
          content: `##### означает, что число не помещается в столбец. Бухгалтер Н. (Курган) увидела такое в графе «Премия», расширила столбец, прочитала и сузила обратно. «Так было лучше».`,
        },
        {
          title: 'Другие занятия',
          content: `В Cellwright составляют расписания, меню на неделю, рассадку гостей и, по неподтверждённым данным, [[minesweeper|поле для Сапёра]].`,
        },
      ],
    },
    en: {
      title: 'Spreadsheet',
      lead: `A <b>spreadsheet</b> is squared paper that does its own sums. A formula written by somebody who has left the company holds up the whole department: nobody touches it, everybody greets it.`,
      sections: [],
    },
  },
  recursion: {
    category: 'culture',
    ru: {
      title: 'Рекурсия',
      lead: `<b>Рекурсия</b> — см. [[recursion|Рекурсия]].`,
      sections: [
        {
          title: 'Для тех, кто вернулся',
          content: `Рекурсия это когда что-то объясняют через само себя. У попа была собака, матрёшка, зеркало напротив зеркала, отпуск программиста.

Главное в рекурсии вовремя остановиться. Если вы читаете эту строку второй раз, остановитесь.`,
        },
      ],
    },
    en: {
      title: 'Recursion',
      lead: `<b>Recursion</b>: see [[recursion|Recursion]].`,
      sections: [
        {
          title: 'For those who have come back',
          content: `Recursion is explaining a thing by itself. What matters is to stop in time. If you are reading this line again, stop.`,
        },
      ],
    },
    talk: [
      {
        author: 'Сова_12',
        subject: 'Ссылка',
        message: 'Щёлкаю второй час. Где конец статьи?',
        english: ['Owl_12', 'Link', 'I have been clicking for two hours. Where does the article end?'],
        date: '05.11.1998 02:14',
      },
      {
        author: 'Сова_12',
        subject: 'Re: Ссылка',
        message: 'Щёлкаю второй час. Где конец статьи?',
        english: ['Owl_12', 'Re: Link', 'I have been clicking for two hours. Where does the article end?'],
        date: '05.11.1998 02:15',
      },
    ],
  },
};
