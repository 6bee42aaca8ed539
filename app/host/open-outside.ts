import { spawn } from 'node:child_process';

const commands: Partial<Record<NodeJS.Platform, [string, ...string[]]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};

const patience = 2000;

/** Opens a folder or a web address in the program that the user's own system has for it. */
export function openOutside(target: string): Promise<void> {
  const [command, ...words] = commands[process.platform] ?? ['xdg-open'];
  return new Promise((resolve, reject) => {
    const opener = spawn(command, [...words, target], { stdio: 'ignore', detached: true });
    opener.once('error', reject);
    opener.once('exit', (code) => (code ? reject(new Error(`${command} opens nothing`)) : resolve()));
    setTimeout(resolve, patience).unref(); // Some stay for as long as the program that they have opened.
    opener.unref();
  });
}
