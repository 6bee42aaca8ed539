import { addTexts } from '../texts.ts';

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
    'Объект «{0}», на который указывает этот ярлык, изменён или перемещён.',
    "The item '{0}' that this shortcut refers to has been changed or moved.",
  ],
});
