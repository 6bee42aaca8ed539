/*
 * Registers the wording of the dialogs for adding and removing programs, choosing components,
 * making a startup disk and installing from a disk. It exports nothing: importing it is enough,
 * because the single addTexts call runs when the module is evaluated. The bare import above that
 * call makes sure the catalogue's texts module has been evaluated first. Code elsewhere reaches
 * these strings by key, through the shared prefix at the start of each key, so renaming a key here
 * breaks its callers without any change in this table.
 */
import '#shell/catalogue/texts.ts';
import { addTexts } from '#shell/texts.ts';

// Each pair holds the Russian text first and the English second; swapping them would show the
// wrong language. The numbered places are filled by position, so both halves must use the same
// numbers even where word order differs: with 3 and 5, appwiz.selected reads "3 of 5 components
// selected". Several sentences quote a button by its caption without the dots, such as Install,
// Add/Remove, Details and Create Disk, so a renamed button needs its sentence changed in both
// languages. The halves aren't literal translations of each other, and some Russian lines say
// more.
addTexts({
  'appwiz.title': ['Свойства: Установка и удаление программ', 'Add/Remove Programs Properties'],
  'appwiz.pagePrograms': ['Программы', 'Install/Uninstall'],
  'appwiz.pageComponents': ['Установка Orvane', 'Orvane Setup'],
  'appwiz.pageDisk': ['Загрузочный диск', 'Startup Disk'],
  'appwiz.installText': [
    'Чтобы установить программу с дискеты, компакт-диска или из загруженных файлов, нажмите «Установить».',
    'To install a program from a floppy disk, a CD-ROM or your downloads, click Install.',
  ],
  'appwiz.install': ['Установить...', 'Install...'],
  'appwiz.programsText': [
    'Эти программы Orvane удаляет сама. Выберите программу и нажмите «Добавить/Удалить».',
    'These programs can be removed by Orvane. Select one and click Add/Remove.',
  ],
  'appwiz.addRemove': ['Добавить/Удалить...', 'Add/Remove...'],
  'appwiz.name': ['Программа', 'Program'],
  'appwiz.size': ['Размер', 'Size'],
  'appwiz.removeTitle': ['Удаление программы', 'Remove Program'],
  'appwiz.running': [
    '«{0}» сейчас работает. Закройте программу, а потом удаляйте.',
    '{0} is running now. Close it first, then remove it.',
  ],
  'appwiz.removeText': [
    'Удалить «{0}» и все её компоненты с этого компьютера?',
    'Remove {0} and all its components from this computer?',
  ],
  'appwiz.removeFiles': [
    'В папке {0}, кроме программы, лежат другие файлы ({1}). Они отправятся в корзину.',
    'Besides the program, the folder {0} holds other files ({1}). They will go to the Recycle Bin.',
  ],
  'appwiz.comesBack': [
    'Документы и сохранённые игры останутся. Вернуть программу можно кнопкой «Установить».',
    'Your documents stay. The Install button can bring the program back.',
  ],
  'appwiz.comesBackFromStore': [
    'Сохранённые данные останутся. Установить её заново можно там же, где вы её взяли.',
    'Your saved data stay. You can install it again from where you got it.',
  ],
  'appwiz.remove': ['Удалить', 'Remove'],
  'appwiz.componentsText': [
    'Отметьте то, что должно быть на компьютере. Серая галочка значит, что установлена только часть; из чего состоит компонент, покажет кнопка «Состав».',
    'Tick what should be on the computer. A gray box means that only a part is installed; Details shows what a component is made of.',
  ],
  'appwiz.components': ['Компоненты:', 'Components:'],
  'appwiz.details': ['Состав...', 'Details...'],
  'appwiz.description': ['Описание', 'Description'],
  'appwiz.selected': ['Выбрано: {0} из {1}', '{0} of {1} components selected'],
  'appwiz.spaceUsed': ['Занято выбранными: {0}', 'Space used by selected components: {0}'],
  'appwiz.accessories': ['Стандартные', 'Accessories'],
  'appwiz.accessoriesAbout': [
    'Калькулятор, буфер обмена, просмотр рисунков и BASIC.',
    'Calculator, clipboard, picture viewer and BASIC.',
  ],
  'appwiz.games': ['Игры', 'Games'],
  'appwiz.gamesAbout': [
    'Пасьянсы, червы и пинбол. Рабочий день короче, чем кажется.',
    'Solitaires, hearts and pinball.',
  ],
  'appwiz.multimedia': ['Мультимедиа', 'Multimedia'],
  'appwiz.multimediaAbout': [
    'Программы для компакт-дисков, записи звука и видео.',
    'Programs for compact discs, sound recording and video.',
  ],
  'appwiz.system': ['Служебные', 'System Tools'],
  'appwiz.systemAbout': [
    'Архивация, дефрагментация, наблюдение за системой и проверка устройств.',
    'Backup, defragmenter, system monitor and tests of devices.',
  ],
  'appwiz.diskText': [
    'Если Orvane не запускается, машину можно включить с загрузочного диска: на нём командная строка и средства проверки.',
    'If Orvane does not start, the machine can be started from a startup disk, which holds a command line and diagnostic programs.',
  ],
  'appwiz.diskLabel': [
    'Вставьте дискету в дисковод A: и нажмите «Создать диск».',
    'Put a floppy disk into drive A: and click Create Disk.',
  ],
  'appwiz.diskAgain': [
    'Такой диск у вас уже есть. Второй не помешает: первый всегда у Мишки.',
    'You already have such a disk. A second one does no harm.',
  ],
  'appwiz.createDisk': ['Создать диск...', 'Create Disk...'],
  'appwiz.diskConfirm': [
    'На дискету будут записаны системные файлы. Остальное на ней не пострадает.',
    'System files will be written to the floppy disk. Everything else on it stays as it is.',
  ],
  'appwiz.diskWriting': ['Запись на диск A:', 'Writing to drive A:'],
  'appwiz.diskDone': [
    'Загрузочный диск готов. Подпишите его, пока помните.',
    'The startup disk is ready. Label it while you remember.',
  ],
  'appwiz.diskFailed': ['Загрузочный диск не создан.', 'The startup disk could not be made.'],
  'appwiz.office': ['Deskwell 97', 'Deskwell 97'],
  'appwiz.officeTitle': ['Установка Deskwell 97', 'Deskwell 97 Setup'],
  'appwiz.officeText': [
    'Отметьте программы, которые нужны. Снятые будут удалены, документы останутся.',
    'Tick the programs you need. The others will be removed; your documents stay.',
  ],
  'appwiz.officeRemoveAll': ['Удалить все', 'Remove All'],
  'appwiz.wizardTitle': ['Установка программы', 'Install Program'],
  'appwiz.wizardStart': [
    'Вставьте дискету или компакт-диск, с которого устанавливается программа, и нажмите «Далее». Загруженные файлы тоже будут просмотрены.',
    "Insert the product's floppy disk or CD-ROM and click Next. Your downloads are searched as well.",
  ],
  'appwiz.wizardFound': [
    'Найдены программы установки. Выберите одну из них или введите команду сами.',
    'These installation programs were found. Choose one, or type a command yourself.',
  ],
  'appwiz.wizardNone': [
    'Программ установки не нашлось. Введите команду сами или нажмите «Обзор».',
    'No installation program was found. Type a command, or click Browse.',
  ],
  'appwiz.wizardCommand': ['Командная строка программы установки:', 'Command line for installation program:'],
  'appwiz.restored': ['Программа «{0}» снова на месте.', '{0} is installed again.'],
});
