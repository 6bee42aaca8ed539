import type { FighterDef } from '../rules/definition.ts';
import { makeFighter } from './make.ts';

/** Those who have an audience, even if it is a goose. */
export const hall: readonly FighterDef[] = [
  makeFighter({
    id: 'mirra',
    name: 'Мирра',
    en: 'Mirra Understudy',
    bio: 'Дублёрша. «Быть или не быть», как сказала бы я, если бы Гамлет заболел. Каждый раунд «я играю вас», каждый раунд другого. Своей роли «не дали, реплик ноль». На турнир вышла вместо того, кто «сейчас подойдёт». (Переводила Отилия, на счёт восемь.)',
    body: { bust: 0.9, seat: 1.04, bulk: 0.9, chest: 0.92 },
    mimic: true,
    without: 'backs',
    stance: 'soldier',
    stances: { cue: { name: 'Реплика', guard: 'high', parry: true, rev: true, revDmg: 18, exit: 'b', max: 44 } },
    wins: ['bow', 'twirl', 'think'],
    intro: 'bow',
    stage: 'theatre',
    voice: 'mirra',
    sheet: `
      1       | h10 5 1.12  | jab.L                     | «Входит»
      1,2     | h11 8 1.2   | straight.R go0.25         | «Входит другой»
      1,2,4   | h14 13 1.42 | round.R K                 | «Все входят»
      1,1     | m13 9 1.15  | back.L                    | «Кушать подано»
      2       | h12 8 1.2   | back.R                    | «Ах!»
      2,2     | m15 13 1.2  | palm.R K go0.3            | «Ах, это вы!»
      2,3     | l17 10 1.38 | sweep.L                   | «Падает занавес»
      3       | m15 12 1.4  | side.L                    | «В сторону»
      3,4     | h14 13 1.42 | heel.R1 K                 | «В другую сторону»
      4       | h14 14 1.42 | round.R                   | «Выстрел за сценой»
      4,3     | m16 14 1.4  | axe.L KF                  | «Второй выстрел»
      f+1     | m14 12 1.2  | palm.L go0.35             | «Узнаёте?»
      f+2     | m17 16 1.3  | straight.R B go0.45       | «Я ваш брат»
      f+3     | m17 15 1.45 | side.L K go0.3            | «Уходит»
      f+4     | m14 12 1.15 | knee.R go0.3              | «На колени»
      b+1     | x22 0 0     | parry.L p:4-18 rev18      | «Нет, это я вас»
      b+2     | h16 16 1.22 | back.R1 K wide            | «Монолог»
      b+4     | h17 18 1.45 | heel.R1 K wide            | «Третий акт»
      df+1    | m13 10 1.12 | upper.L                   | «Пауза»
      df+2    | m15 14 1.08 | upper.R L up              | «На бис»
      df+4    | m14 12 1.38 | front.R                   | «Из зала»
      d+3     | l16 9 1.34  | sweep.L fc                | «Из суфлёрской»
      db+3    | l20 14 1.4  | sweep.L T                 | «Люк»
      db+4    | l17 10 1.36 | sweep.R fc                | «Люк поменьше»
      1+2     | m19 19 1.15 | push.R B go0.3            | «Занавес»
      3+4     | m22 19 1.35 | cart.R KF go0.6 lc8-30    | «Цирк сгорел»
      1+4     | x8 0 0      | taunt.L st:cue            | «Реплика»
      st:cue 1 | m12 14 1.2 | palm.L S go0.3            | «Подхватывает»
      st:cue 4 | l16 14 1.4 | sweep.R T                 | «Перебивает»
      ws 2    | m15 14 1.08 | upper.R L                 | «Воскресает»
      1+3     | t12 32 0.74 | grab.L throw:roll brk1    | «Дуэль»
      2+4     | t12 33 0.74 | grab.R throw:hip brk2     | «Объятия»`,
    costumes: [
      {
        skin: '#ecc0a4',
        top: '#1c1c22',
        pants: '#1c1c22',
        hair: '#1a1218',
        sleeves: 'long',
        accent: '#c82838',
        trim: '#f4f0ea',
        belt: '#c82838',
        cut: 'bob scarf',
        cloth: 'ribs',
        face: 'f wide lips paint',
        lip: '#c01c34',
        eye: '#5a3a8a',
        shoes: '#c82838',
      },
      {
        skin: '#ecc0a4',
        top: '#8a2448',
        pants: '#3a1028',
        hair: '#e0b050',
        sleeves: 'long',
        accent: '#e8c050',
        trim: '#e8c050',
        belt: '#e8c050',
        cut: 'high skirt sash',
        cloth: 'lacing',
        face: 'f wide lips',
        lip: '#c01c34',
        eye: '#3a6a4a',
        shoes: '#3a1028',
      },
      {
        skin: '#ecc0a4',
        top: '#f0ece4',
        pants: '#f0ece4',
        hair: '#1a1218',
        sleeves: 'long',
        accent: '#1c1c22',
        trim: '#1c1c22',
        belt: '#1c1c22',
        cut: 'bob tophat tails',
        cloth: 'double',
        face: 'f wide lips paint',
        lip: '#1c1c22',
        eye: '#5a3a8a',
        shoes: '#1c1c22',
      },
    ],
  }),
  makeFighter({
    id: 'otilia',
    name: 'Отилия',
    en: 'Otilia And One',
    bio: 'Учительница танцев. И раз: встаньте. И два: спину! И три: упадите красиво. Не спорьте. Не дышите в такт соседу. Приходите на турнир все, я сказала все. Запишите: среда, семь вечера, сменная обувь. (Переведите обратно. Балтазар, не жуйте.)',
    body: { bust: 0.9, seat: 1.04, bulk: 0.88, chest: 0.9, size: 1.03 },
    ss: 1.25,
    dash: 1.08,
    stance: 'dancer',
    stances: { waltz: { name: 'Вальс', move: 1.7, exit: 'b', max: 80 } },
    backThrow: 'swing',
    without: 'crouches',
    wins: ['twirl', 'bow', 'point'],
    intro: 'bow',
    stage: 'terrace',
    voice: 'otilia',
    sheet: `
      1       | h10 5 1.18  | back.L                    | И раз
      1,2     | h11 7 1.2   | back.R go0.2              | И два
      1,2,3   | m15 12 1.42 | side.L K                  | И три
      1,2,4   | l17 11 1.4  | sweep.R1 T                | И сели
      2       | h12 8 1.22  | palm.R                    | Руку!
      2,1     | m13 9 1.2   | palm.L                    | Другую руку!
      2,1,4   | h14 14 1.45 | heel.R1 K                 | Поворот!
      3       | m15 11 1.42 | front.L                   | Носок!
      3,3     | h13 12 1.45 | round.L                   | Выше носок!
      3,3,4   | m15 15 1.45 | axe.R KF                  | И поставили
      4       | h13 13 1.46 | round.R1                  | Вращаемся
      4,4     | l16 10 1.42 | sweep.R1                  | Вращаемся ниже
      f+2     | m15 14 1.25 | palm.R go0.4 K            | Подойдите
      f+3     | m16 15 1.48 | side.L go0.4 K            | Отойдите
      f+4     | h17 18 1.48 | heel.R1 B go0.4           | Не мешайте
      b+1     | h14 11 1.25 | back.L wide               | Осанка
      b+3     | m17 15 1.45 | axe.L KF                  | Батман
      b+4     | h16 17 1.48 | heel.R2 K wide            | Два оборота
      df+1    | m13 9 1.15  | palm.L                    | Подбородок
      df+2    | m15 13 1.1  | upper.R L up              | Тянемся
      df+3    | m14 12 1.42 | front.L                   | Плие
      df+4    | m17 15 1.35 | hop.R L lc6-26            | Прыжок, кошка!
      d+4     | l18 12 1.42 | sweep.R1 fc               | Циркуль
      db+3    | l19 13 1.42 | sweep.L T                 | Паркет натёрт
      1+2     | m19 17 1.2  | push.R B                  | Дистанция!
      3+4     | m21 18 1.42 | cart.R K go0.7 lc8-30     | Колесо, дети
      2+3     | x8 0 0      | taunt.R st:waltz          | Вальс
      st:waltz 1 | h12 12 1.25 | back.L1 K go0.4        | Дама ведёт
      st:waltz 3 | m14 15 1.45 | side.L1 B go0.4        | Кавалер летит
      st:waltz 4 | l15 13 1.42 | sweep.R1 T go0.3       | Кавалер лежит
      ss 4    | h15 16 1.48 | heel.R1 K go0.3           | Смена партнёра
      1+3     | t12 32 0.78 | grab.L throw:swing brk1   | Променад
      2+4     | t12 32 0.78 | grab.R throw:whirl brk2   | Поддержка`,
    costumes: [
      {
        skin: '#d8a080',
        top: '#b01c44',
        pants: '#8a1436',
        hair: '#1c1214',
        accent: '#e8b840',
        trim: '#e8b840',
        belt: '#1c1214',
        cut: 'bun gown',
        cloth: 'vneck',
        face: 'f narrow lips old',
        lip: '#b81430',
        eye: '#2a1c14',
        shoes: '#1c1214',
      },
      {
        skin: '#d8a080',
        top: '#1c6a6a',
        pants: '#124a50',
        hair: '#1c1214',
        accent: '#f0e0b0',
        trim: '#f0e0b0',
        belt: '#1c1214',
        cut: 'bun gown',
        cloth: 'vneck',
        face: 'f narrow lips old',
        lip: '#b81430',
        eye: '#2a1c14',
        shoes: '#f0e0b0',
      },
      {
        skin: '#d8a080',
        top: '#1a1a1e',
        pants: '#e8c8d0',
        hair: '#1c1214',
        accent: '#e8a0b4',
        trim: '#e8a0b4',
        belt: '#1a1a1e',
        cut: 'bun miniskirt scarf',
        cloth: 'tank',
        face: 'f narrow lips',
        lip: '#b81430',
        eye: '#2a1c14',
        shoes: '#e8a0b4',
      },
    ],
  }),
  makeFighter({
    id: 'baltazar',
    name: 'Балтазар',
    en: 'Baltazar Main Course',
    bio: 'Повар. Взять соперника. Промыть. Отбить с двух сторон до мягкости, дать постоять. Подавать лёжа. На турнир прийти сытым, уйти с добавкой. Соль не жалеть, себя тоже. (Перевести, помешивая. Лукерья, снять с огня? Уже горит.)',
    hp: 104,
    body: { bulk: 1.22, belly: 1.42, chest: 1.1, seat: 1.12, size: 1.03 },
    weight: 1.1,
    walk: 0.9,
    run: 0.85,
    jump: 0.88,
    stance: 'cook',
    without: 'steps',
    stances: { taste: { name: 'Проба', hp: 3, guard: 'high', exit: 'b', max: 120 } },
    backThrow: 'press',
    wins: ['clap', 'flex', 'wave'],
    stage: 'market',
    voice: 'baltazar',
    sheet: `
      1       | h11 6 1.15  | palm.L                    | Посолить
      1,2     | m12 10 1.18 | chop.R go0.2              | Поперчить
      1,2,1   | m13 10 1.18 | chop.L                    | Нарезать кубиками
      1,2,1,2 | m15 14 1.2  | hammer.R KF               | Нарезать кубики
      2       | h14 12 1.25 | palm.R chS                | Половник
      2,2     | m16 14 1.25 | hook.R K                  | Добавка
      2,1     | l16 9 1.15  | poke.L                    | Со дна
      3       | m16 13 1.38 | front.L                   | Дверца духовки
      4       | m15 12 1.15 | knee.R go0.3              | Закрыть коленом
      4,2     | m15 15 1.2  | hook.R K                  | И тряпкой
      f+1     | m15 15 1.05 | hips.R K go0.55           | Подвинуться
      f+2     | m18 19 1.25 | push.R B go0.45           | Подать
      f+1+2   | m20 24 1.1  | charge.R B go0.9          | Живот
      f+3     | m18 17 1.4  | stomp.L KF go0.3          | Давить виноград
      b+1     | h15 15 1.25 | palm.L wide S             | Сковорода
      b+2     | m20 22 1.25 | chop.R KF                 | Топорик
      b+4     | m18 16 1.35 | heel.R1 K                 | Снять с плиты
      df+1    | m14 11 1.12 | upper.L                   | Взболтать
      df+2    | m16 16 1.08 | upper.R L up              | Подбросить блин
      df+2,1  | m14 12 1.15 | palm.L K                  | Поймать блин
      d+2     | sm13 9 1.12 | poke.R fc                 | Проткнуть вилкой
      d+4     | l19 13 1.36 | sweep.R fc T              | Масло на полу
      db+2    | m19 18 1.12 | hammer.R C                | Отбивная
      1+2     | m19 19 1.1  | push.R B go0.3            | Тесто
      3+4     | m24 24 0.95 | drop.R KF go0.8 gr        | Лечь на соперника
      2+3     | x10 0 0     | taunt.L st:taste          | Проба
      st:taste 1 | m13 13 1.2 | palm.L S                | Недосолено
      st:taste 2 | m17 22 1.2 | push.R B go0.5          | Пересолено
      ws 2    | m16 17 1.08 | upper.R L                 | Поднять крышку
      run 2   | m17 22 1.1  | charge.R B go1            | Горячее! Горячее!
      1+3     | t13 35 0.76 | grab.L throw:drop brk1    | Замесить
      2+4     | t13 35 0.76 | grab.R throw:press brk2   | Накрыть стол`,
    costumes: [
      {
        skin: '#e0a484',
        top: '#f0ece4',
        pants: '#4a5a78',
        hair: '#4a2a18',
        sleeves: true,
        accent: '#f8f6f0',
        trim: '#f8f6f0',
        belt: '#c83828',
        cut: 'short toque moustache apron scarf',
        cloth: 'double apron',
        face: 'bushy kind smile',
        eye: '#4a2a18',
        shoes: '#2a2420',
      },
      {
        skin: '#e0a484',
        top: '#3a3a40',
        pants: '#1c1c20',
        hair: '#4a2a18',
        sleeves: true,
        accent: '#d87818',
        trim: '#e8e0d0',
        belt: '#d87818',
        cut: 'short toque moustache apron',
        cloth: 'double apron',
        face: 'bushy kind smile',
        eye: '#4a2a18',
        shoes: '#1c1c20',
      },
      {
        skin: '#e0a484',
        top: '#e8503c',
        pants: '#e8d8b0',
        hair: '#4a2a18',
        sleeves: true,
        shorts: true,
        accent: '#f0d050',
        trim: '#f0d050',
        belt: '#2a7a4a',
        cut: 'short straw moustache',
        cloth: 'flowers',
        face: 'bushy kind smile',
        eye: '#4a2a18',
        shoes: null,
      },
    ],
  }),
  makeFighter({
    id: 'lukerya',
    name: 'Лукерья',
    en: 'Lukerya Whose Geese',
    bio: 'Гусятница. Ты кто? А гуси чьи? А если не мои, то почему они меня слушаются? Видел, чтобы гусь отступал? А я видела? Зачем пришла на турнир, спрашиваешь? А кто сказал, что пришла? Разве это не он ко мне? (Переводил Харитон? А можно вслух?)',
    hp: 94,
    body: { size: 0.9, bulk: 0.92, bust: 0.4, chest: 0.92, head: 1.16 },
    walk: 1.12,
    run: 1.14,
    jump: 1.1,
    weight: 0.94,
    without: 'highs',
    stance: 'kicker',
    stances: { goose: { name: 'А гусь?', low: true, move: 1.3, exit: 'release' } },
    backThrow: 'leg',
    wins: ['shrug', 'clap', 'wave'],
    stage: 'meadow',
    voice: 'lukerya',
    sheet: `
      1       | m10 5 1.12  | poke.L up                 | Чего?
      1,3     | m12 8 1.42  | front.L go0.2             | Чего надо?
      1,3,4   | m13 12 1.45 | side.R K                  | А мне чего?
      2       | m12 7 1.15  | palm.R                    | Видел?
      2,4     | m13 10 1.42 | front.R                   | А теперь видел?
      3       | m13 9 1.45  | front.L                   | Кто там?
      3,3     | m12 8 1.45  | front.L go0.25            | А там кто?
      3,3,3   | m12 8 1.45  | front.L go0.25            | А ещё кто?
      3,3,3,4 | m15 14 1.48 | side.R B                  | И всё?
      3,4     | l15 9 1.42  | sweep.R                   | А внизу?
      4       | m14 11 1.45 | side.R                    | Больно?
      4,3     | l16 10 1.42 | sweep.L                   | А так?
      4,4     | m14 13 1.42 | axe.R KF                  | А вот так?
      f+3     | m15 14 1.5  | side.L go0.45 K           | Куда?
      f+4     | m16 14 1.3  | knee.R L go0.6 lc6-24     | Высоко?
      b+3     | m16 14 1.42 | heel.L1 K wide            | Обернулся?
      b+4     | m18 17 1.48 | axe.R KF                  | Гром был?
      df+1    | m12 8 1.1   | upper.L                   | Щекотно?
      df+2    | m14 12 1.05 | upper.R L up              | Потолок видно?
      df+3    | m13 11 1.42 | front.L                   | Пополам?
      df+4    | m14 13 1.42 | side.R K                  | Дальше отойти?
      d+3     | l14 8 1.38  | sweep.L fc                | Щиплется?
      d+4     | l17 12 1.42 | sweep.R fc T              | Скользко?
      db+4    | l16 9 1.42  | sweep.R fc                | А пятка?
      u+4     | m15 15 1.42 | hop.R K lc5-26 go0.4      | Лужа?
      3+4     | m18 17 1.4  | flip.R L lc6-32           | Не ушиблась ли?
      1+2     | x8 0 0      | roll.R st:goose go0.5     | А гусь?
      st:goose 1 | m12 12 1.1 | butt.L K go0.5          | Клюёт?
      st:goose 3 | l13 11 1.42 | sweep.L T              | За ногу?
      st:goose 4 | m15 16 1.3 | knee.R L2 go0.5 lc5-24  | Летает?
      ws 4    | m11 11 1.4  | front.R                   | Встал?
      1+3     | t11 28 0.72 | grab.L throw:leg brk1     | Чей сапог?
      2+4     | t11 29 0.72 | grab.R throw:roll brk2    | А перекувырнуться?`,
    costumes: [
      {
        skin: '#f0bc98',
        top: '#f4ecdc',
        pants: '#3a7a9a',
        hair: '#e0a040',
        sleeves: 'long',
        accent: '#d8402c',
        trim: '#d8402c',
        belt: '#d8402c',
        cut: 'headscarf braid skirt',
        cloth: 'flowers',
        face: 'f wide freckles smile',
        lip: '#c86a58',
        eye: '#3a8ac0',
        shoes: '#4a2e1c',
      },
      {
        skin: '#f0bc98',
        top: '#8a9a4a',
        pants: '#6a4a30',
        hair: '#e0a040',
        sleeves: 'long',
        accent: '#f0d060',
        trim: '#f4f0e0',
        belt: '#4a2e1c',
        cut: 'headscarf braid skirt',
        cloth: 'plaid',
        face: 'f wide freckles smile',
        lip: '#c86a58',
        eye: '#3a8ac0',
        shoes: '#4a2e1c',
      },
      {
        skin: '#f0bc98',
        top: '#f8f8f4',
        pants: '#f8f8f4',
        hair: '#f8f8f4',
        sleeves: 'long',
        accent: '#f08a20',
        trim: '#f08a20',
        belt: '#f0e8d8',
        cut: 'mop miniskirt wings',
        cloth: 'fur',
        face: 'f wide freckles',
        lip: '#f08a20',
        eye: '#1c1c1c',
        shoes: '#f08a20',
      },
    ],
  }),
  makeFighter({
    id: 'khariton',
    name: 'Харитон',
    en: 'Khariton Please Be Quiet',
    bio: 'Библиотекарь (см. Борец). Не говорит громко (не умеет). Однажды уронил полку (на читателя; см. Приложение 2). Пришёл за книгой, просроченной девять лет (она у Колосса, с. 40 загнута). Сдавленно извиняется (до, после, вместо). (Пер. Зинаиды; опечатки её.)',
    hp: 106,
    body: { bulk: 1.26, chest: 1.2, belly: 1.12, size: 1.06, head: 1 },
    weight: 1.14,
    walk: 0.88,
    jump: 0.82,
    without: 'jumps',
    stance: 'wrestler',
    stances: { hush: { name: 'Тишина', low: true, noThrow: true, move: 1, exit: 'release' } },
    backThrow: 'back',
    wins: ['think', 'bow', 'folded'],
    intro: 'bow',
    stage: 'reading',
    voice: 'khariton',
    sheet: `
      1       | h11 7 1.12  | palm.L                    | Тсс
      1,2     | m13 11 1.15 | palm.R go0.3              | Тсс (громче)
      1,2,1   | m16 15 1.12 | push.L B                  | Выйдите (вон)
      2       | h14 12 1.2  | palm.R chS                | Формуляр
      2,1     | m15 12 1.15 | elbow.L go0.3             | Формуляр (копия)
      3       | m17 14 1.36 | front.L                   | Нижняя полка
      4       | m15 13 1.12 | knee.R go0.35             | Том 4
      4,2     | m16 15 1.12 | hammer.R KF               | Тома 4 и 5 (в одном)
      f+1     | m15 14 1.1  | butt.R go0.5 S            | Читать головой
      f+2     | m18 19 1.15 | push.R B go0.55           | Просрочено
      f+3     | m19 18 1.4  | stomp.L KF go0.4          | Штамп «списано»
      b+1     | x22 0 0     | parry.L p:3-20 punches rev24 | Рукописи не рвать
      b+2     | m21 23 1.15 | hammer.R KF               | Энциклопедия (полная)
      b+4     | m19 18 1.35 | heel.R1 K wide            | Закладка
      df+1    | m14 11 1.1  | upper.L                   | Сноска
      df+2    | m16 16 1.08 | upper.R L up              | Верхняя полка
      df+4    | m15 13 1.36 | front.R                   | См. далее
      d+1     | sm12 7 1.08 | poke.L fc                 | Мелкий шрифт
      d+3     | l18 11 1.32 | sweep.L fc                | Нижний колонтитул
      db+4    | l21 16 1.36 | slide.R T                 | Каталог (выдвинут)
      1+2     | m20 22 1.05 | charge.R B go0.8          | Стеллаж (падает)
      3+4     | x10 0 0     | roll.L st:hush go0.5      | Тишина
      st:hush 1 | m14 17 1.08 | butt.L K go0.6          | Вопрос (риторический)
      st:hush 2 | m17 21 1.1 | upper.R L2 go0.5         | Ответ (нет)
      f,f+1   | m17 19 1.05 | charge.L K go1            | Тележка с книгами
      ws 2    | m16 17 1.08 | upper.R L                 | Переиздание
      1+3     | t11 36 0.86 | grab.L throw:hip brk1     | Межбиблиотечный обмен
      2+4     | t11 38 0.86 | grab.R throw:press brk2   | Сдать в хранение
      f+2+4   | t13 42 0.9  | grab.R throw:drop brk12 go0.3 | Без права выноса
      df+1+3  | t14 38 0.9  | grab.L throw:leg brk1 low | Читать стоя
      b+1+3   | t12 35 0.86 | grab.L throw:swing brk1   | Абонемент закрыт
      ss 2    | m17 18 1.12 | hook.R K                  | Между стеллажей`,
    costumes: [
      {
        skin: '#d8a080',
        top: '#5a6a44',
        pants: '#6a5238',
        hair: '#3a2a20',
        sleeves: 'long',
        accent: '#8a2c24',
        trim: '#d0b070',
        belt: '#3a2418',
        cut: 'balding beard glasses bow',
        cloth: 'ribs buttons',
        face: 'kind bushy',
        eye: '#3a2a1c',
        shoes: '#3a2418',
      },
      {
        skin: '#d8a080',
        top: '#7a2430',
        pants: '#2c3038',
        hair: '#3a2a20',
        sleeves: 'long',
        accent: '#d8c890',
        trim: '#d8c890',
        belt: '#1c1c20',
        cut: 'balding beard glasses bow',
        cloth: 'plaid buttons',
        face: 'kind bushy',
        eye: '#3a2a1c',
        shoes: '#1c1c20',
      },
      {
        skin: '#d8a080',
        pants: '#2a4a7a',
        hair: '#3a2a20',
        accent: '#f0ece0',
        trim: '#f0ece0',
        belt: '#f0ece0',
        shorts: true,
        cut: 'balding beard glasses wraps',
        face: 'kind bushy',
        eye: '#3a2a1c',
        shoes: '#2a4a7a',
      },
    ],
  }),
];
