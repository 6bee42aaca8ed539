import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { connect, createServer, type Socket } from 'node:net';
import { errorCode } from './files.ts';

const patience = 2000;
const attempts = 20;

/**
 * Waits until no other process recovers this folder, and keeps others out until the answered function is called. An
 * open port tells them: the system closes it with its process, however that ends, where a note on the disk would stay.
 */
export async function takeTurn(folder: string): Promise<() => void> {
  const name = createHash('sha256').update(folder).digest();
  const port = 20_000 + (name.readUInt32BE() % 10_000);
  const greeting = name.toString('hex');
  for (let attempt = 0; attempt < attempts; attempt++) {
    const waiting = new Set<Socket>();
    const server = createServer((socket) => {
      waiting.add(socket.on('error', () => {}));
      socket.unref().write(greeting);
    });
    try {
      await once(server.listen(port, '127.0.0.1'), 'listening');
    } catch (error) {
      if (errorCode(error) === 'EADDRINUSE' && (await waitForOther(port, greeting))) continue;
      break; // The port belongs to another program, and tells nothing.
    }
    server.unref();
    return () => {
      server.close();
      for (const socket of waiting) socket.destroy();
    };
  }
  return () => {};
}

/** Settles when the holder of the port is done; false when it is a stranger. */
function waitForOther(port: number, greeting: string): Promise<boolean> {
  return new Promise((resolve) => {
    let heard = '';
    const socket = connect(port, '127.0.0.1');
    socket.setTimeout(patience, () => socket.destroy());
    socket.on('data', (bytes) => {
      heard += bytes.toString('latin1');
      if (heard === greeting) socket.setTimeout(0);
      else if (!greeting.startsWith(heard)) socket.destroy();
    });
    socket.on('error', () => {}); // It has just gone.
    socket.on('close', (hasFailed) => resolve(heard === greeting || (hasFailed && heard === '')));
  });
}
