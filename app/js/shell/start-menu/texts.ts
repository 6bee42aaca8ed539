/*
 * Registers the start menu's labels and its broken shortcut message, each as a pair with Russian
 * first and English second. It exports nothing; importing it is what adds the texts.
 */
import { addTexts } from '../texts.ts';

// Some keys are put together from a folder's name, as `system-tools` gives
// `startmenu.system-tools`, so they must match the names in the menu tree. The folder labels are
// also compared with folder names on the disk: a changed translation changes which user folder is
// taken for the built-in one.
addTexts({
  'startmenu.programs': ['Программы', 'Programs'],
  'startmenu.accessories': ['Стандартные', 'Accessories'],
  'startmenu.communications': ['Связь', 'Communications'],
  'startmenu.entertainment': ['Развлечения', 'Entertainment'],
  'startmenu.graphics': ['Графика', 'Graphics'],
  'startmenu.system-tools': ['Служебные', 'System Tools'],
  'startmenu.games': ['Игры', 'Games'],
  'startmenu.internet': ['Интернет', 'Internet'],
  'startmenu.startup': ['Автозагрузка', 'StartUp'],
  'startmenu.documents': ['Документы', 'Documents'],
  'startmenu.my-documents': ['Мои документы', 'My Documents'],
  'startmenu.settings': ['Настройка', 'Settings'],
  'startmenu.find': ['Найти', 'Find'],
  'startmenu.help': ['Справка', 'Help'],
  'startmenu.run': ['Выполнить...', 'Run...'],
  'startmenu.shutdown': ['Завершение работы...', 'Shut Down...'],
  'startmenu.explorer': ['Проводник', 'Explorer'],
  'startmenu.taskbar': ['Панель задач и меню «Пуск»...', 'Taskbar & Start Menu...'],
  'startmenu.empty': ['(Пусто)', '(Empty)'],
  'startmenu.missingTitle': ['Проблема с ярлыком', 'Problem with Shortcut'],
  'startmenu.missingText': [
    '«{0}» не открывается: то, на что указывает этот ярлык, изменено, удалено или перемещено.',
    "'{0}' cannot be opened: what this shortcut refers to has been changed, deleted or moved.",
  ],
});
