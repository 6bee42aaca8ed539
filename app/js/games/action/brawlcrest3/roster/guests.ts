import type { FighterDef } from '../rules/definition.ts';
import { makeFighter } from './make.ts';

/** Those who come later, when they have heard of it. */
export const guests: readonly FighterDef[] = [
  makeFighter({
    id: 'sabina',
    name: 'Сабина',
    en: 'Sabina Eight Degrees',
    bio: 'Стюардесса на качке качка на стюардессе. Поднос падал, не падала я, я падала, не падал поднос. Двенадцать лет в море, в море двенадцать лет. Пришла на турнир, потому что пол стоял, стоял пол, и было страшно. (Перевёл Тихон, Тихона перевело.)',
    body: { bust: 0.9, seat: 1.05, bulk: 0.93, chest: 0.92 },
    ss: 1.2,
    without: 'backs',
    stance: 'drunk',
    stances: { sway: { name: 'Крен', low: true, parry: true, pOnly: 'p', counter: true, move: 0.8, exit: 'release' } },
    backThrow: 'whirl',
    wins: ['yawn', 'wave', 'salute'],
    stage: 'deck',
    voice: 'sabina',
    sheet: `
      1       | h11 6 1.15  | back.L                    | Левый борт
      1,2     | m13 10 1.2  | palm.R go0.35             | Борт правый
      1,2,1   | m14 12 1.18 | hammer.R KF               | Оба борта, борта оба
      1,4     | h13 11 1.42 | round.R                   | Леер
      2       | m13 10 1.2  | palm.R go0.25             | Поднос
      2,2     | m15 14 1.2  | chop.R K                  | Ещё поднос, поднос ещё
      2,4     | l17 11 1.4  | sweep.R T                 | Суп
      3       | m15 12 1.4  | front.L                   | Трап
      3,4     | m17 15 1.42 | side.R K                  | Трап вниз, вниз трап
      4       | h14 13 1.42 | round.R1                  | Волна пришла
      4,3     | l16 10 1.4  | sweep.L                   | Ушла волна
      f+1     | m15 13 1.1  | butt.L go0.55             | Извините
      f+1,2   | m16 15 1.15 | elbow.R K                 | Извините ещё
      f+2     | m17 18 1.15 | charge.R B go0.8          | Палуба наклонилась
      f+4     | m18 16 1.4  | hop.R K lc6-28 go0.5      | Перемахнуть
      b+1     | h15 12 1.22 | back.L1 wide S            | Салфетка
      b+2     | m19 19 1.2  | hammer.R1 KF              | Девятый вал, вал девятый
      b+4     | h17 17 1.45 | heel.R1 K wide            | Флюгер
      df+1    | m13 10 1.12 | upper.L                   | Пробка
      df+2    | m15 14 1.08 | upper.R L up              | Шампанское
      df+3    | m15 12 1.4  | side.L                    | Иллюминатор
      d+4     | l18 12 1.4  | sweep.R fc T              | Мокрая палуба
      db+3    | l16 9 1.38  | sweep.L fc                | Канат
      db+1    | m17 14 1.05 | butt.L C                  | Подтошнило
      3+4     | m21 19 1.3  | roll.R K go0.9            | Покатилась
      1+2     | x8 0 0      | taunt.R st:sway           | Крен
      st:sway 1 | m12 14 1.2 | upper.L L go0.4          | Выпрямилась
      st:sway 2 | m15 18 1.2 | palm.R B go0.6           | Выровнялась
      st:sway 4 | l14 13 1.42 | sweep.R1 T              | Не удержалась
      ws 2    | m15 15 1.08 | upper.R L                 | Всплыла
      1+3     | t12 32 0.74 | grab.L throw:roll brk1    | Вместе, вместе
      2+4     | t12 32 0.74 | grab.R throw:swing brk2   | За борт`,
    costumes: [
      {
        skin: '#e8b494',
        top: '#f4f4f0',
        pants: '#1c3460',
        hair: '#c06028',
        sleeves: true,
        accent: '#1c3460',
        trim: '#d8b040',
        belt: '#1c3460',
        cut: 'tail beret scarf miniskirt',
        cloth: 'buttons collar',
        face: 'f sleepy lips',
        lip: '#c04048',
        eye: '#3a7a5a',
        shoes: '#1c3460',
      },
      {
        skin: '#e8b494',
        top: '#d8402c',
        pants: '#f0f0ec',
        hair: '#c06028',
        sleeves: true,
        accent: '#f0f0ec',
        trim: '#f0f0ec',
        belt: '#1c1c24',
        cut: 'tail beret scarf miniskirt',
        cloth: 'buttons collar',
        face: 'f sleepy lips',
        lip: '#c04048',
        eye: '#3a7a5a',
        shoes: '#f0f0ec',
      },
      {
        skin: '#e8b494',
        top: '#f0f0ec',
        pants: '#f0c020',
        hair: '#c06028',
        sleeves: 'long',
        accent: '#1c3c74',
        trim: '#f0c020',
        belt: '#f0c020',
        cut: 'tail straw',
        cloth: 'sailor',
        face: 'f sleepy smile',
        lip: '#c04048',
        eye: '#3a7a5a',
        shoes: '#f0c020',
      },
    ],
  }),
  makeFighter({
    id: 'tikhon',
    name: 'Тихон',
    en: 'Tikhon It Buzzes',
    bio: 'Пасечник. Мне живётся. Мне пчёлится. Вчера подралось, сегодня победилось, и само ведь. Тебе сейчас упадётся, ты не обижайся, это погода. На турнир меня занесло, назад пока не выносит. (Агния, осторожно, тут переводится.)',
    body: { bulk: 0.98, belly: 1.1 },
    without: 'runs',
    stance: 'statue',
    stances: { hum: { name: 'Гудится', guard: 'high', parry: true, counter: true, exit: 'b', max: 56 } },
    backThrow: 'drop',
    wins: ['yawn', 'shrug', 'upright'],
    stage: 'meadow',
    voice: 'tikhon',
    sheet: `
      1       | h10 4 1.15  | poke.L up                 | Кольнулось
      1,1     | h9 4 1.15   | poke.R up                 | Ещё кольнулось
      1,1,1   | h9 4 1.15   | poke.L up                 | И ещё
      1,1,1,1 | m10 5 1.15  | poke.R up                 | Роится
      1,1,1,1,2 | m14 14 1.2 | palm.R B                 | Улетелось
      2       | m13 10 1.2  | palm.R                    | Отмахнулось
      2,2     | m14 12 1.2  | palm.L K                  | Отмахнулось дважды
      3       | m16 12 1.4  | front.L                   | Шагнулось
      3,3     | l17 11 1.38 | sweep.L                   | Споткнулось
      4       | h15 14 1.42 | round.R                   | Размахнулось
      f+1     | m14 12 1.15 | palm.L go0.35             | Подышалось
      f+2     | m18 18 1.25 | push.R B go0.45           | Дымится
      f+4     | m16 14 1.2  | knee.R go0.4 C            | Подогнулось
      b+1     | x22 0 0     | parry.L p:2-20 counter    | Не ужалилось
      b+2     | m20 20 1.2  | hammer.R KF               | Крышка улья
      b+3     | m18 15 1.42 | heel.L1 K wide            | Закружилось
      b+4     | m18 17 1.42 | axe.R KF                  | Стукнулось
      df+1    | m13 10 1.12 | upper.L                   | Чихнулось
      df+1,2  | m15 14 1.12 | upper.R L                 | Будь здоров
      df+2    | m15 14 1.08 | upper.R L up              | Взлетелось
      df+3    | m15 12 1.4  | side.L                    | Пнулось
      d+2     | sm12 8 1.12 | poke.R fc                 | Жало
      d+3     | l16 9 1.34  | sweep.L fc                | Клевер
      d+4     | l18 12 1.38 | sweep.R fc T              | Мёд на дорожке
      db+2    | m18 16 1.1  | palm.R C                  | Припухло
      1+2     | m20 20 1.15 | push.R B go0.3            | Рой
      1+4     | x8 0 0      | taunt.L st:hum            | Гудится
      st:hum 1 | m11 13 1.18 | poke.L S go0.4           | Дождалось
      st:hum 2 | m14 18 1.2 | palm.R K go0.4            | Надоелось
      ws 2    | m15 15 1.08 | upper.R L                 | Разогнулось
      1+3     | t12 32 0.74 | grab.L throw:whirl brk1   | Обнялось
      2+4     | t12 34 0.74 | grab.R throw:drop brk2    | Уронилось`,
    costumes: [
      {
        skin: '#d8a078',
        top: '#f0e8d0',
        pants: '#c8bc98',
        hair: '#d8d4cc',
        sleeves: 'long',
        accent: '#e8a820',
        trim: '#e8c860',
        belt: '#8a6a3a',
        gloves: '#f0e8d0',
        cut: 'balding straw beard',
        cloth: 'zip',
        face: 'old kind sleepy',
        eye: '#5a7a3a',
        shoes: '#6a5034',
      },
      {
        skin: '#d8a078',
        top: '#e8b020',
        pants: '#1c1814',
        hair: '#d8d4cc',
        sleeves: 'long',
        accent: '#1c1814',
        trim: '#1c1814',
        belt: '#1c1814',
        gloves: '#1c1814',
        cut: 'balding straw beard',
        cloth: 'sailor',
        face: 'old kind sleepy',
        eye: '#5a7a3a',
        shoes: '#1c1814',
      },
      {
        skin: '#d8a078',
        top: '#5a7a8a',
        pants: '#3a4a54',
        hair: '#d8d4cc',
        sleeves: 'long',
        accent: '#e8a820',
        trim: '#f0d890',
        belt: '#6a5034',
        cut: 'balding beard scarf',
        cloth: 'plaid braces',
        face: 'old kind smile',
        eye: '#5a7a3a',
        shoes: '#6a5034',
      },
    ],
  }),
  makeFighter({
    id: 'agnia',
    name: 'Агния',
    en: 'Agnia Next Stop',
    bio: 'Вагоновожатая. Осторожно, руки закрываются. Следующая остановка: челюсть. Граждане противники, не прислоняйтесь. Маршрут 9, конечная: турнир, по техническим причинам. Просьба освободить ринг. (Перевод следует в парк. Гэндзо, на выход.)',
    body: { bust: 0.6, seat: 1.04, bulk: 1, chest: 0.98 },
    walk: 1.02,
    run: 1.25,
    dash: 1.15,
    ss: 0.75,
    without: 'steps',
    stance: 'soldier',
    stances: { rails: { name: 'Рельсы', guard: 'high', move: 2.6, exit: 'b', max: 50 } },
    backThrow: 'drop',
    wins: ['salute', 'point', 'folded'],
    stage: 'depot',
    voice: 'agnia',
    sheet: `
      1       | h10 5 1.18  | jab.L                     | Звонок
      1,1     | h10 5 1.2   | jab.L go0.25              | Второй звонок
      1,1,1   | m12 9 1.25  | straight.R go0.35         | Отправляемся
      1,2     | m12 9 1.22  | straight.R go0.3          | Посадка
      1,2,3   | m16 14 1.42 | front.L B                 | Высадка
      2       | m13 10 1.25 | straight.R go0.25         | Ваш билет
      2,1     | h13 11 1.2  | back.L                    | Нет билета
      2,1,4   | h15 14 1.42 | heel.R1 K                 | Штраф
      3       | m15 12 1.42 | front.L                   | Подножка
      3,3     | m14 12 1.42 | front.L go0.35 K          | Задняя площадка
      4       | h14 14 1.42 | round.R                   | Поворот, держитесь
      f+1     | m13 11 1.22 | elbow.L go0.5             | Проходим в салон
      f+2     | m16 18 1.32 | straight.R B go0.7        | Без остановок
      f+3     | m16 15 1.45 | side.L K go0.5            | Двери
      f,f+2   | m14 20 1.3  | charge.R B go1.3          | Экспресс
      b+1     | h14 12 1.22 | back.L wide               | Не прислоняться
      b+2     | h17 17 1.25 | hook.R K                  | Стрелка
      b+4     | m18 17 1.42 | heel.R1 K wide            | Разворотное кольцо
      df+1    | m13 10 1.14 | upper.L                   | Поручень
      df+2    | m15 14 1.08 | upper.R L up              | Контактный провод
      df+2,2  | m15 14 1.25 | straight.R B              | Искрит
      d+3     | l16 9 1.36  | sweep.L fc                | Шпала
      d+4     | l18 12 1.4  | sweep.R fc T              | Рельс
      db+3    | l20 14 1.45 | slide.L T                 | Под вагон
      1+2     | m18 19 1.2  | push.R B go0.5            | Вагон переполнен
      3+4     | x8 0 0      | taunt.R st:rails          | Рельсы
      st:rails 1 | m11 14 1.22 | charge.L K go0.8       | По требованию
      st:rails 2 | m14 21 1.3 | straight.R B go0.9      | Конечная
      st:rails 3 | l14 14 1.45 | slide.L T go0.7        | Сошли с рельсов
      run 1   | m12 18 1.2  | charge.L B go1.1          | Опаздываем
      ws 1    | m12 11 1.14 | upper.L                   | Подъём
      1+3     | t12 32 0.74 | grab.L throw:hip brk1     | Уступите место
      2+4     | t12 33 0.74 | grab.R throw:swing brk2   | Высадить зайца`,
    costumes: [
      {
        skin: '#e4b090',
        top: '#2c5464',
        pants: '#1c3440',
        hair: '#2a1a14',
        sleeves: 'long',
        accent: '#2c5464',
        trim: '#e8c040',
        belt: '#1c1c20',
        gloves: '#f0ece0',
        cut: 'bun cap tie',
        cloth: 'double collar',
        face: 'f narrow grim',
        lip: '#a84848',
        eye: '#2a4a5a',
        shoes: '#14181c',
      },
      {
        skin: '#e4b090',
        top: '#a82c20',
        pants: '#3a1c18',
        hair: '#2a1a14',
        sleeves: 'long',
        accent: '#a82c20',
        trim: '#f0e0b0',
        belt: '#1c1c20',
        gloves: '#f0e0b0',
        cut: 'bun cap tie',
        cloth: 'double collar',
        face: 'f narrow grim',
        lip: '#a84848',
        eye: '#2a4a5a',
        shoes: '#14181c',
      },
      {
        skin: '#e4b090',
        top: '#f0881c',
        pants: '#3a3a40',
        hair: '#2a1a14',
        sleeves: 'long',
        accent: '#d8e0e0',
        trim: '#d8e0e0',
        belt: '#d8e0e0',
        gloves: '#3a3a40',
        cut: 'bun pads',
        cloth: 'hoops zip',
        face: 'f narrow smile',
        lip: '#a84848',
        eye: '#2a4a5a',
        shoes: '#3a3a40',
      },
    ],
  }),
  makeFighter({
    id: 'genzo',
    name: 'Гэндзо',
    en: 'Genzo Not The Rain',
    bio: 'Зонтичных дел мастер. Не старик. Не промок. Не он тебя ударил, не ты увернулся. Сорок лет не продавал зонты в городе, где не бывало сухо. На турнир не собирался, и вот он не уходит. (Ярмила не переводила. Не спрашивай.)',
    body: { bulk: 0.86, size: 0.97, chest: 0.94 },
    dash: 1.2,
    without: 'lows',
    stance: 'fencer',
    stances: { rain: { name: 'Не дождь', guard: 'high', parry: true, rev: true, revDmg: 24, exit: 'b', max: 36 } },
    backThrow: 'leg',
    wins: ['bow', 'ready', 'kneel'],
    intro: 'bow',
    stage: 'bridge',
    voice: 'genzo',
    score: 5000,
    sheet: `
      1       | h9 5 1.28   | jab.L                     | Не капля
      1,1     | h10 6 1.3   | jab.L go0.3               | Не две
      1,1,2   | m14 14 1.35 | palm.R K go0.3            | Не ливень
      1,2     | m13 10 1.3  | chop.R go0.25             | Не спица
      2       | m12 10 1.28 | palm.R                    | Не ручка
      2,1     | h12 9 1.3   | back.L                    | Не купол
      2,1,2   | m15 14 1.32 | chop.R KF                 | Не сложился
      3       | m15 11 1.42 | front.L                   | Не лужа
      3,4     | h15 14 1.45 | heel.R1 K                 | Не брызги
      4       | h14 13 1.42 | round.R                   | Не ветка
      f+1     | h11 10 1.42 | jab.L go0.6               | Не остриё
      f+1,2   | m15 14 1.42 | straight.R K go0.4        | Не насквозь
      f+2     | m17 19 1.45 | straight.R B go0.6        | Не молния
      f+3     | m16 14 1.45 | side.L K go0.35           | Не порог
      b+1     | x20 0 0     | parry.L p:2-15 rev22      | Не раскрыл зонт
      b+2     | h15 15 1.32 | back.R1 K wide            | Не ветер
      b+4     | h17 18 1.45 | heel.R1 K wide            | Не вихрь
      df+1    | m13 10 1.25 | upper.L                   | Не роса
      df+2    | m15 13 1.15 | upper.R L up              | Не туча
      df+2,1  | h12 10 1.3  | jab.L K                   | Не выше тучи
      df+4    | m14 12 1.4  | front.R                   | Не мостик
      d+1     | sm11 6 1.2  | poke.L fc                 | Не трость
      d+4     | l19 13 1.42 | sweep.R T                 | Не скользко
      f,f+1   | m13 15 1.42 | straight.L K go1.1        | Не видно
      f,f+4   | m17 19 1.45 | hop.R B lc5-26 go0.9      | Не перепрыгнул
      1+2     | m20 22 1.35 | hammer.R KF go0.4         | Не гром
      1+4     | x7 0 0      | taunt.R st:rain           | Не дождь
      st:rain 1 | h9 14 1.42 | jab.L K go0.7            | Не ждал
      st:rain 2 | m12 20 1.42 | straight.R B go0.7      | Не промахнулся
      ss 1    | m13 14 1.3  | palm.L C                  | Не сбоку
      1+3     | t12 32 0.8  | grab.L throw:whirl brk1   | Не удержал
      2+4     | t12 32 0.8  | grab.R throw:leg brk2     | Не подставил ногу`,
    costumes: [
      {
        skin: '#dcb088',
        top: '#3a4a44',
        pants: '#1c2624',
        hair: '#e8e8e4',
        sleeves: 'long',
        accent: '#b43428',
        trim: '#c8c0a0',
        belt: '#b43428',
        cut: 'high beard coat',
        cloth: 'kimono',
        face: 'old narrow grim',
        eye: '#1c1814',
        shoes: null,
      },
      {
        skin: '#dcb088',
        top: '#7a2c28',
        pants: '#2c1816',
        hair: '#e8e8e4',
        sleeves: 'long',
        accent: '#1c1c20',
        trim: '#e0d0a0',
        belt: '#1c1c20',
        cut: 'high beard coat',
        cloth: 'kimono',
        face: 'old narrow grim',
        eye: '#1c1814',
        shoes: null,
      },
      {
        skin: '#dcb088',
        top: '#e8e4d8',
        pants: '#8a94a0',
        hair: '#e8e8e4',
        sleeves: 'long',
        accent: '#2c5c8a',
        trim: '#2c5c8a',
        belt: '#2c5c8a',
        cut: 'high beard straw coat',
        cloth: 'kimono flowers',
        face: 'old narrow smile',
        eye: '#1c1814',
        shoes: null,
      },
    ],
  }),
  makeFighter({
    id: 'yarmila',
    name: 'Ярмила',
    en: 'Yarmila The Strongestest',
    bio: 'Кузнец, самая кузнечнейшая из наикузнечнейших. Молот тяжелейшее тяжёлого, рука его сильнейшее. Подковала лошадь, лошадь стала быстрейшее поезда. Турнир большой, я наибольшее. (Переводил Вальдемар, самый исчезающий из исчезнувших.)',
    hp: 104,
    body: { bulk: 1.2, bust: 1, chest: 1.12, seat: 1.08, size: 1.05 },
    weight: 1.08,
    walk: 0.92,
    without: 'steps',
    stance: 'wrestler',
    stancePose: { cp: 0.22, p: [0, 0.8, 0], rh: [0.1, 0.42, 0.34], lo: 0, ro: 0 },
    stances: { forge: { name: 'Горн', guard: 'high', exit: 'b', max: 70, hp: 1 } },
    backThrow: 'press',
    wins: ['flex', 'fist', 'clap'],
    intro: 'flex',
    stage: 'foundry',
    voice: 'yarmila',
    sheet: `
      1       | h11 7 1.15  | straight.L                | Сильный
      1,2     | m13 12 1.18 | hammer.R go0.25           | Сильнее
      1,2,2   | m17 18 1.2  | hammer.R KF               | Наисильнейшее
      2       | m14 13 1.2  | hook.R                    | Тяжёлый
      2,2     | m16 16 1.2  | hook.R K go0.25           | Тяжелейшее
      2,4     | l17 12 1.38 | sweep.R                   | Низший
      3       | m16 13 1.38 | front.L                   | Мехи
      3,3     | m15 13 1.38 | front.L K                 | Мехи мехов
      4       | m17 16 1.4  | side.R K                  | Подкова
      f+1     | m14 13 1.12 | elbow.L go0.4             | Горячий
      f+1,2   | m16 17 1.15 | upper.R L                 | Горячейшее
      f+2     | m19 23 1.25 | straight.R B go0.5        | Самый
      f+1+2   | m24 30 1.2  | hammer.R KF go0.6         | САМЫЙ САМЫЙ
      f+4     | m16 15 1.12 | knee.R C go0.35           | Закалка
      b+1     | h15 15 1.2  | back.L wide S             | Клещи
      b+2     | m20 23 1.2  | hammer.R1 KF wide         | Молот, круглейший
      b+3     | m18 17 1.42 | stomp.L KF                | Педаль
      df+1    | m14 11 1.1  | upper.L                   | Искра
      df+2    | m16 17 1.08 | upper.R L up              | Искрейшее
      df+2,2  | m17 17 1.18 | hammer.R KF               | Наковальня
      df+4    | m15 12 1.38 | front.R                   | Совок
      d+1     | sm12 8 1.08 | poke.L fc                 | Уголь
      d+4     | l19 13 1.38 | sweep.R fc T              | Кочерга
      db+2    | m19 18 1.1  | upper.R C                 | Шлак
      1+2     | m20 22 1.12 | push.R B go0.4            | Двуручнейшее
      2+3     | x10 0 0     | taunt.R st:forge          | Горн
      st:forge 1 | m12 16 1.15 | straight.L K go0.4     | Раскалённый
      st:forge 2 | m17 27 1.2 | hammer.R KF go0.5       | Раскалённейшее
      ws 2    | m16 18 1.08 | upper.R L                 | Высший
      run 2   | m17 24 1.2  | hammer.R B go1            | Быстрейшее
      1+3     | t13 36 0.78 | grab.L throw:drop brk1    | На наковальню
      2+4     | t13 35 0.78 | grab.R throw:swing brk2   | Раскрутить и далее`,
    costumes: [
      {
        skin: '#c88460',
        top: '#5a3a2c',
        pants: '#3a3034',
        hair: '#d8501c',
        accent: '#7a4a2c',
        trim: '#d8a050',
        belt: '#2a1c18',
        gloves: '#6a4a34',
        cut: 'braid apron wraps',
        cloth: 'tank apron',
        face: 'f bushy smile',
        lip: '#b05848',
        eye: '#4a7a3a',
        shoes: '#2a1c18',
      },
      {
        skin: '#c88460',
        top: '#3a5a6a',
        pants: '#2c3a44',
        hair: '#d8501c',
        accent: '#c8b890',
        trim: '#e8e0c8',
        belt: '#1c1c20',
        gloves: '#3a3a40',
        cut: 'braid apron wraps',
        cloth: 'tank apron',
        face: 'f bushy smile',
        lip: '#b05848',
        eye: '#4a7a3a',
        shoes: '#1c1c20',
      },
      {
        skin: '#c88460',
        top: '#8a9098',
        pants: '#5a6068',
        hair: '#d8501c',
        sleeves: 'long',
        accent: '#a8b0b8',
        trim: '#e0b040',
        belt: '#3a2c24',
        gloves: '#8a9098',
        cut: 'braid pads skirt',
        cloth: 'rivets',
        face: 'f bushy angry',
        lip: '#b05848',
        eye: '#4a7a3a',
        shoes: '#5a6068',
      },
    ],
  }),
  makeFighter({
    id: 'valdemar',
    name: 'Вальдемар',
    en: 'Valdemar Vanishing',
    bio: 'Фокусник. Смотрите внимательно, сейчас на ваших глазах исчезнет. Этот кулак был пустой, а теперь в нём. Кролика не было, потом был, потом его. На турнир явился из. Аплодисменты прошу в. (Перевод Стража найден в левом.)',
    body: { bulk: 0.84, size: 1.07, chest: 0.9, head: 1 },
    dash: 1.3,
    jump: 1.1,
    without: 'crouches',
    stance: 'fencer',
    stancePose: { p: [-0.02, 0.88, 0], lh: [0.42, 0.5, -0.16], rh: [0.1, 0.14, 0.3], lo: 1, ro: 1 },
    stances: { hat: { name: 'Шляпа', parry: true, rev: true, revDmg: 22, exit: 'b', max: 40 } },
    backThrow: 'roll',
    wins: ['bow', 'twirl', 'shrug'],
    intro: 'bow',
    stage: 'theatre',
    voice: 'valdemar',
    sheet: `
      1       | h10 5 1.22  | palm.L                    | Выберите карту из
      1,2     | h11 8 1.26  | palm.R go0.2              | Это была ваша
      1,2,4   | h13 13 1.46 | heel.R1 K                 | А теперь её
      1,3     | l16 9 1.42  | sweep.L                   | Под столом
      2       | h12 9 1.26  | back.R                    | Платок из
      2,2     | m14 12 1.26 | back.L1 K                 | Ещё платок, и ещё, и
      3       | m15 11 1.45 | front.L                   | Ничего в ботинке, кроме
      3,4     | m16 14 1.46 | axe.R KF                  | Кроме второго
      4       | h13 13 1.46 | round.R                   | Дама, распиленная на
      4,3     | l15 10 1.45 | sweep.L1                  | Вторая половина
      f+1     | m14 12 1.26 | palm.L go0.5              | Монета за вашим
      f+2     | m17 17 1.4  | straight.R B go0.6        | Голубь прямо в
      f+3     | m16 15 1.48 | side.L K go0.5            | Дверца, за которой
      b+1     | x20 0 0     | parry.L p:3-16 punches rev20 | Ваш кулак теперь мой
      b+2     | h15 15 1.3  | back.R1 K wide            | Плащ, а под ним
      b+3     | x18 0 0     | cart.R go-1.4 lc6-20      | Меня здесь уже
      b+4     | h17 17 1.48 | heel.R2 K wide            | Абракада
      df+1    | m13 10 1.2  | upper.L                   | Из рукава
      df+2    | m15 13 1.12 | upper.R L up              | Левитация на
      df+2,3  | h13 12 1.45 | round.L K                 | И не падает, пока
      df+4    | m14 12 1.42 | front.R                   | Люк на
      d+3     | l16 9 1.4   | sweep.L fc                | Фокус с ковром без
      d+4     | l19 13 1.45 | sweep.R1 T                | Фокус с полом
      db+2    | m18 16 1.2  | chop.R C                  | Вы засыпаете на счёт
      3+4     | m20 18 1.42 | flip.R L lc7-32 go0.3     | Вуа
      1+2     | m19 19 1.25 | push.R B go0.4            | Дым, и в дыму
      1+4     | x7 0 0      | taunt.L st:hat            | Шляпа
      st:hat 1 | m11 13 1.26 | palm.L K go0.5           | Кролик
      st:hat 4 | m15 18 1.46 | axe.R KF go0.4           | Не кролик
      ss 2    | m14 15 1.3  | palm.R C go0.3            | Сзади вас
      1+3     | t12 31 0.78 | grab.L throw:roll brk1    | Доброволец из зала
      2+4     | t12 33 0.78 | grab.R throw:swing brk2   | Доброволец в зал`,
    costumes: [
      {
        skin: '#e4bca0',
        top: '#1c1a24',
        pants: '#1c1a24',
        hair: '#14101a',
        sleeves: 'long',
        accent: '#1a1820',
        trim: '#c82848',
        belt: '#c82848',
        gloves: '#f4f4f0',
        cut: 'parting tophat moustache tails bow',
        cloth: 'lapels',
        face: 'narrow smile',
        eye: '#6a3a8a',
        shoes: '#14101a',
      },
      {
        skin: '#e4bca0',
        top: '#4a1c6a',
        pants: '#2a1040',
        hair: '#14101a',
        sleeves: 'long',
        accent: '#3a1454',
        trim: '#e8c040',
        belt: '#e8c040',
        gloves: '#f4f4f0',
        cut: 'parting tophat moustache tails bow',
        cloth: 'lapels star',
        face: 'narrow smile',
        eye: '#6a3a8a',
        shoes: '#14101a',
      },
      {
        skin: '#e4bca0',
        top: '#f0f0f0',
        pants: '#f0f0f0',
        hair: '#f4f0e8',
        sleeves: 'long',
        accent: '#f0f0f0',
        trim: '#6ac0e0',
        belt: '#6ac0e0',
        gloves: '#1c1a24',
        cut: 'parting tophat moustache tails',
        cloth: 'lapels moon',
        face: 'narrow wide',
        eye: '#3a8ac0',
        shoes: '#6ac0e0',
      },
    ],
  }),
];
