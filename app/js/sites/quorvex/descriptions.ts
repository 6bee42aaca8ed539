import type { TextPair } from '#shell/texts.ts';

/** What the firm's department of descriptions has approved, by program. It has never used any of them. */
export const descriptions: Readonly<Record<string, TextPair>> = {
  backup: [
    'Предназначена для создания резервных копий данных пользователя. Необходимость в программе устанавливается, как правило, на следующий день.',
    'Intended for the making of spare copies of the user’s data. The need for the program is established, as a rule, on the following day.',
  ],
  benchmoor: [
    'Обеспечивает выражение быстродействия вычислительной машины в условных единицах. Условия, при которых единицы действительны, уточняются.',
    'Provides for the expression of a machine’s speed in conventional units. The convention is being looked for.',
  ],
  bugreport: [
    'Служит для подачи заявлений о ненадлежащей работе системы. Заявления принимаются, регистрируются и хранятся в сухом помещении.',
    'Serves for the filing of statements on improper operation of the system. Statements are accepted, registered and kept in a dry room.',
  ],
  calculator: [
    'Осуществляет четыре действия арифметики. За правильность исходных чисел Корпорация ответственности не несёт.',
    'Performs the four operations of arithmetic. The Corporation accepts no responsibility for the numbers one starts with.',
  ],
  'cd-player': [
    'Воспроизводит звуковые компакт-диски. Использование лотка дисковода в качестве подставки признано нецелевым (циркуляр 14-К).',
    'Plays music discs. Use of the drive’s tray as a saucer has been found improper (circular 14-K).',
  ],
  cellwright: [
    'Предназначена для расчётов в таблицах. Итоговая строка рассчитывается последней, что соответствует её названию.',
    'Intended for calculations in tables. The bottom line is calculated last, in accordance with its name.',
  ],
  'clipboard-viewer': [
    'Предъявляет содержимое буфера обмена лицу, ранее поместившему его туда. Содержимое, помещённое иными лицами, не предъявляется.',
    'Presents the contents of the clipboard to the person who put them there. Contents put there by others are not presented.',
  ],
  cratewise: [
    'Обеспечивает уменьшение объёма файлов без уменьшения их значения.',
    'Provides for a reduction in the size of files without a reduction in their importance.',
  ],
  'control-panel': [
    'Содержит органы управления системой. Пломбы на органах управления отсутствуют с третьего издания.',
    'Contains the controls of the system. The seals on the controls have been absent since the third edition.',
  ],
  defrag: [
    'Приводит расположение данных на диске в соответствие с порядком. Присутствие наблюдателя не требуется, но наблюдается.',
    'Brings the arrangement of data on the disk into accordance with order. The presence of an observer is not required, but is observed.',
  ],
  'desktop-look': [
    'Допускает изменение внешнего вида рабочего стола. Внешний вид рабочего места остаётся за работником.',
    'Permits changes to the appearance of the desktop. The appearance of the desk remains with the employee.',
  ],
  dialmere: [
    'Устанавливает связь с узлами, работающими в ночное время. Вопрос, почему в ночное, направлен на узлы.',
    'Establishes connections with stations that operate at night. The question why at night has been forwarded to the stations.',
  ],
  dialup: [
    'Производит набор номера поставщика услуг. Лица, ведущие в это время разговор с параллельного аппарата, считаются предупреждёнными щелчком.',
    'Dials the number of the provider. Persons in conversation on the other telephone at that time are considered warned by the click.',
  ],
  'dos-prompt': [
    'Сохранена по просьбе одного абонента. Абонент доволен.',
    'Retained at the request of one customer. The customer is satisfied.',
  ],
  emulator: [
    'Допускает исполнение картриджей, предназначенных для иных устройств. Устройства согласия не давали, но и не возражали.',
    'Permits the running of cartridges intended for other devices. The devices did not consent, but did not object either.',
  ],
  explorer: [
    'Отображает папки и файлы в порядке, установленном пользователем, либо в том, который есть.',
    'Displays folders and files in the order established by the user, or in such order as there is.',
  ],
  factsheet: [
    'Выдаёт справку о составе машины. Справка действительна до первой замены состава.',
    'Issues a certificate of the machine’s composition. The certificate is valid until the composition is first changed.',
  ],
  find: [
    'Осуществляет розыск файлов по приметам. Файлы, пожелавшие остаться неизвестными, не разыскиваются.',
    'Searches for files by description. Files that wish to remain unknown are not searched for.',
  ],
  freecell: [
    'Карточное изделие. Раскладывается любая партия, за исключением партии № 11982, акт о чём прилагается.',
    'A card product. Every deal can be solved with the exception of deal No. 11982, on which a report is attached.',
  ],
  gantry: [
    'Обеспечивает доступ к магазину сторонней организации. Отношения с организацией рабочие.',
    'Provides access to the shop of another organisation. Relations with the organisation are working ones.',
  ],
  hearts: [
    'Карточное изделие для одного работника и трёх, которых нет. Отсутствующие играют не хуже.',
    'A card product for one employee and three who are not there. The absent play no worse.',
  ],
  'image-viewer': [
    'Предъявляет изображения. Оценка изображений в функции изделия не входит.',
    'Presents pictures. An opinion of the pictures is not among the functions of the product.',
  ],
  meshwright: [
    'Предназначена для построения трёхмерных тел. Изготовлена сторонней организацией, расположенной у воды.',
    'Intended for the building of solid bodies. Made by another organisation, situated near water.',
  ],
  meshwright204: [
    'То же, в последующей редакции. Тела стали круглее, что подтверждено измерением.',
    'The same, in a later edition. The bodies have become rounder, which has been confirmed by measurement.',
  ],
  minesweeper: [
    'Учебное пособие по технике безопасности. Практическая часть необратима.',
    'A teaching aid for safety at work. The practical part is irreversible.',
  ],
  notepad: [
    'Принимает текст без оформления. Оформление текста в изделие не заложено, не предусмотрено и не планируется.',
    'Accepts text without formatting. Formatting of text is not included, not provided for and not planned.',
  ],
  office_launcher: [
    'Назначение изделия выясняется. На время проверки изделие остаётся в распоряжении проверяющих.',
    'The purpose of the product is being established. For the time of the inspection it remains with the inspectors.',
  ],
  og2_launcher: [
    'Назначение изделия выясняется повторно, в связи с тем, что проверяющие просили продолжить.',
    'The purpose of the product is being established a second time, since the inspectors have asked to continue.',
  ],
  pagelantern: [
    'Открывает документы, составленные в программах, которых больше нет. Документы об этом не уведомлены.',
    'Opens documents that were made in programs which no longer exist. The documents have not been notified.',
  ],
  paint: [
    'Предназначена для нанесения изображений манипулятором «мышь». Сходство с предметом не нормируется.',
    'Intended for the application of images by means of a mouse. Likeness to the object is not regulated.',
  ],
  paneward: [
    'Создаёт окна для окон. Окончательное число окон не установлено.',
    'Creates windows for windows. The final number of windows has not been established.',
  ],
  patternmill: [
    'Производит музыкальные произведения построчно. Брак возвращается автору.',
    'Produces works of music line by line. Rejects are returned to the author.',
  ],
  pinball: [
    'Изделие с шаром. Наклон корпуса вычислительной машины на движение шара не влияет, вопреки заявлениям.',
    'A product with a ball. Tilting the case of the machine does not influence the ball, contrary to statements received.',
  ],
  pingle: [
    'Сообщает о присутствии знакомых на линии. Знакомые о сообщении не сообщаются.',
    'Reports the presence of acquaintances on the line. The acquaintances are not informed of the report.',
  ],
  pinnet: [
    'Оказывает содействие пользователю по собственной инициативе. Вопрос об ограничении инициативы рассматривается с 1997 года.',
    'Renders assistance to the user on its own initiative. The limitation of the initiative has been under consideration since 1997.',
  ],
  'pinnet-actor': [
    'Предшественник предыдущего изделия. Находится на заслуженном отдыхе, но приходит.',
    'Predecessor of the foregoing product. Is enjoying a well-earned rest, but drops in.',
  ],
  'pinnet-outfit': [
    'Форменная одежда для изделия «Помощник». Выдаётся без ведомости.',
    'Uniform for the product "Assistant". Issued without signature.',
  ],
  playmoor: [
    'Диск печатного издания. Корпорация к содержанию диска отношения не имеет, а к овце относится хорошо.',
    'Disc of a printed publication. The Corporation has no relation to the contents of the disc, and a good one to the sheep.',
  ],
  postvane: [
    'Осуществляет приём и отправку писем. Письма, отправленные в раздражении, доставляются с той же скоростью.',
    'Receives and sends letters. Letters sent in anger are delivered at the same speed.',
  ],
  prismkit: [
    'Проверяет видеоподсистему путём вращения фигуры. Если фигура вращается, проверка считается вращающейся.',
    'Tests the video system by rotating a figure. If the figure rotates, the test is considered to be rotating.',
  ],
  purrlet: [
    'Животное. Принято на баланс ошибочно, списанию не поддаётся.',
    'An animal. Was entered among the assets in error and cannot be written off.',
  ],
  quilldesk: [
    'Предназначена для составления документов, подлежащих подписи. Подпись изделием не ставится.',
    'Intended for drawing up documents subject to signature. The signature is not supplied by the product.',
  ],
  'recycle-bin': [
    'Временное хранение ненужного. Срок временного хранения не ограничен.',
    'Temporary storage of what is not needed. The term of temporary storage is unlimited.',
  ],
  regedit: [
    'Предоставляет доступ к реестру. Доступ предоставлять не рекомендовалось; рекомендация в реестр не внесена.',
    'Provides access to the registry. Access was not recommended; the recommendation has not been entered in the registry.',
  ],
  relaycove: [
    'Обеспечивает одновременный разговор неограниченного числа лиц. Слушающие не предусмотрены.',
    'Provides for simultaneous conversation of an unlimited number of persons. Listeners are not provided for.',
  ],
  ripwell: [
    'Переводит звуковые дорожки в файлы. Обратный перевод осуществляется магнитофоном.',
    'Converts music tracks to files. Conversion back is performed by a tape recorder.',
  ],
  sentrel: [
    'Выявляет вредоносные программы. Изготовлена ветеринарными врачами, чем объясняется стол.',
    'Detects harmful programs. Was made by veterinary surgeons, which explains the table.',
  ],
  skyglass: [
    'Отображает страницы внешней сети. За содержание внешней сети не отвечает никто, в том числе Корпорация.',
    'Displays pages of the outer net. Nobody is responsible for the contents of the outer net, the Corporation included.',
  ],
  snapvale: [
    'Отображает изображения быстро. Причина спешки изготовителем не сообщена.',
    'Displays pictures quickly. The manufacturer has not stated the reason for the hurry.',
  ],
  solitaire: [
    'Предназначена для освоения перетаскивания. Среднее время освоения, по данным учёта, составляет четыре часа ежедневно.',
    'Intended for learning to drag with the mouse. Average time of learning, according to records: four hours daily.',
  ],
  'sound-recorder': [
    'Производит запись звука в течение 60 секунд. По истечении 60 секунд звук считается записанным.',
    'Records sound for 60 seconds. After 60 seconds the sound is considered recorded.',
  ],
  stepbasic: [
    'Обучает составлению программ по шагам. Шаги нумеруются через десять, на случай раздумий.',
    'Teaches programming step by step. The steps are numbered by tens, in case of second thoughts.',
  ],
  sysmon: [
    'Показывает загрузку машины в виде линии. Линия, идущая вверх, ходатайством не понижается.',
    'Shows the load of the machine as a line. A line that goes up cannot be lowered by petition.',
  ],
  systray: [
    'Размещает значки рядом с часами. Часы претензий не имеют.',
    'Places icons beside the clock. The clock has raised no claims.',
  ],
  'task-manager': [
    'Устанавливает, какие программы работают, и освобождает от работы остальные.',
    'Establishes which programs are working, and relieves the others of their duties.',
  ],
  tintforge: [
    'Обработка изображений в несколько слоёв. Слой, на котором находится нужное, выбран не бывает.',
    'Treatment of pictures in several layers. The layer with the required object is never the selected one.',
  ],
  tunebarrel: [
    'Воспроизводит музыку из перечня. Изготовлена в форме бочки согласно чертежу, на который пролили.',
    'Plays music from a list. Made in the form of a barrel according to a drawing on which something had been spilt.',
  ],
  'video-player': [
    'Отображает движущиеся изображения. Неподвижные отображает тоже, до поступления движения.',
    'Displays moving pictures. Displays unmoving ones as well, pending the arrival of movement.',
  ],
  virus: [
    'В ведомости изделий Корпорации НЕ ЗНАЧИТСЯ. Просьба не запускать и сообщить, откуда.',
    'IS NOT ENTERED in the Corporation’s register of products. Kindly do not start it, and report where it came from.',
  ],
  'volume-control': [
    'Регулирует громкость в пределах, установленных соседями.',
    'Regulates the volume within the limits established by the neighbours.',
  ],
  voyant: [
    'Отображает настоящую страницу. Указанная страница отображает настоящее описание.',
    'Displays the present page. The said page displays the present description.',
  ],

  'add-remove': [
    'Установка и удаление программ. Удаление производится в порядке, обратном сожалению.',
    'Adding and removing of programs. Removal is performed in the reverse order of regret.',
  ],
  'date-time': [
    'Устанавливает дату и время. На ход последнего не влияет.',
    'Establishes the date and the time. Does not influence the passing of the latter.',
  ],
  display: [
    'Назначает экрану цвета и размер. Размер стола изделием не изменяется.',
    'Assigns colours and size to the screen. The size of the desk is not changed by the product.',
  ],
  montest: [
    'Выводит полосы и сетку. Если сетка выгнута, отойдите от монитора и вернитесь.',
    'Displays bars and a grid. If the grid is bent, step away from the monitor and return.',
  ],
  mouse: [
    'Регулирует чувствительность манипулятора. Грубость обращения не компенсируется.',
    'Regulates the sensitivity of the mouse. Rough treatment is not compensated for.',
  ],
  multimedia: [
    'Перечисляет звуковые устройства машины. Вентилятор в перечень не включён, хотя слышен.',
    'Lists the machine’s sound devices. The fan is not included in the list, although audible.',
  ],
  orvanet: [
    'Учитывает знакомых. Перевод из знакомых в друзья производится по обоюдному заявлению.',
    'Keeps account of acquaintances. Transfer from acquaintance to friend takes place upon application by both parties.',
  ],
  power: [
    'Управляет питанием машины. Питание работника осуществляется с 13:00 до 14:00.',
    'Controls the power supply of the machine. The employee is supplied from 13:00 to 14:00.',
  ],
  regional: [
    'Выбирает язык. Язык, на котором составлено описание, выбору не подлежал.',
    'Selects the language. The language of this description was subject to selection.',
  ],
  sounds: [
    'Закрепляет звуки за событиями. События без звука считаются несостоявшимися.',
    'Attaches sounds to events. Events without a sound are considered not to have taken place.',
  ],
  system: [
    'Сообщает, на чьё имя зарегистрирована машина. Имя машины спрашивать не принято.',
    'States in whose name the machine is registered. It is not customary to ask the machine’s own name.',
  ],
  themes: [
    'Изменяет оформление всего сразу. Применяется при невозможности изменить остальное.',
    'Changes the appearance of everything at once. Applied where it is impossible to change the rest.',
  ],

  // Products of the two office discs, entered under the numbers of their cases.
  archive: [
    'Осуществляет розыск папок в архиве. Архивариус изделием не охвачен и ходит сам.',
    'Searches for folders in the archive. The archivist is not covered by the product and walks on his own.',
  ],
  beadrow: [
    'Нанизывание шаров однородного цвета. Разнородность изымается.',
    'Stringing of balls of uniform colour. Lack of uniformity is confiscated.',
  ],
  brickwen: [
    'Разборка стены мячом. Стена казённая, мяч личный.',
    'Dismantling of a wall with a ball. The wall is official property, the ball is private.',
  ],
  cable3d: [
    'Прокладка кабеля с соблюдением допуска. Допуск выдан до первого поворота.',
    'Laying of cable within the tolerance. The tolerance was granted as far as the first bend.',
  ],
  chairs: [
    'Заезд на рабочих креслах. Инвентарные номера на виражах держать читаемыми.',
    'A race on office chairs. Inventory numbers are to be kept legible in the bends.',
  ],
  fallgrid: [
    'Укладка поступающих изделий без просветов. Поступление изделий не регулируется.',
    'Stacking of incoming products without gaps. The incoming of products is not regulated.',
  ],
  five: [
    'Постановка пяти знаков в ряд. Четыре знака рядом не являются, разъяснение прилагается.',
    'Placing of five signs in a row. Four signs are not a row; an explanation is attached.',
  ],
  gems: [
    'Учёт ценностей тройками. Расхождение с ведомостью сопровождается звуком.',
    'Stocktaking of valuables by threes. Differences from the register are accompanied by a sound.',
  ],
  hunt: [
    'Водоплавающие в канцелярии. Отпуск дичи производится под расписку.',
    'Waterfowl in the office. Game is issued against signature.',
  ],
  lift: [
    'Перевозка сотрудников по этажам. Сотрудники, вышедшие не на своём этаже, числятся в пути.',
    'Transport of employees between floors. Employees who got out on the wrong floor are listed as under way.',
  ],
  mix: [
    'Перестановка пятнадцати плашек. Шестнадцатая отсутствует с момента приёмки.',
    'Rearrangement of fifteen tiles. The sixteenth has been absent since delivery.',
  ],
  rally: [
    'Передача мяча между отделами. Отдел, уронивший мяч, составляет протокол.',
    'Passing of a ball between departments. The department that drops the ball draws up the report.',
  ],
  range: [
    'Упражнения в меткости с резинкой. Глаза коллег мишенью не считаются.',
    'Exercises in marksmanship with a rubber band. Colleagues’ eyes are not considered targets.',
  ],
  rush: [
    'Перемещение к проходной в установленное время. Установленное время прошло.',
    'Movement to the exit at the established time. The established time has passed.',
  ],
  snake3d: [
    'Пресмыкающееся в трёх измерениях. На баланс поставлено по длине.',
    'A reptile in three dimensions. Entered among the assets by length.',
  ],
  stack: [
    'Складирование папок в высоту. Высота обжалованию не подлежит.',
    'Stacking of folders in height. The height is not subject to appeal.',
  ],
};
