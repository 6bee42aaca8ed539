// The desktop assistant in the corner of the screen: greetings, tips, help, jokes, reactions to programs, companions.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';
import { pinnetOptions } from './options.ts';
import { appPinnet } from './pinnet.ts';
import { startWithDesktop } from './starting.ts';
import { texts } from './texts.ts';

export function register(): void {
  addTexts(texts);
  addIcons({ pinnet: icon });
  registerSavedKeys('pinnet', {
    title: ['Помощник Pinnet', 'Pinnet Assistant'],
    group: 'programs',
    prefixes: ['orvane_pinnet_'],
  });
  registerProgram({
    id: 'pinnet',
    title: 'pinnet.title',
    icon: 'pinnet',
    commands: ['pinnet', 'assistant'],
    open: () => appPinnet.launch(),
  });
  registerProgram({
    id: 'pinnet-actor',
    title: 'pinnet.actorFile',
    icon: 'pinnet',
    open: () => pinnetOptions.openDialog('gallery'),
    openFile: ({ node }) => pinnetOptions.openDialog('gallery', node.content),
  });
  registerProgram({
    id: 'pinnet-outfit',
    title: 'pinnet.outfitFile',
    icon: 'pinnet',
    open: () => appPinnet.openWardrobeSite(),
    openFile: ({ key }) => window.pinnetActors?.openOutfitFile(key),
  });
  startWithDesktop(appPinnet);
}
