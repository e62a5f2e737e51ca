import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { networkAddresses, openAccessKey } from './access';
import { dataFolderAt } from './dataFolder';
import { createHost } from './host';
import { readSettings, type Settings } from './settings';

/** The built app lies beside this program's own folder. */
const built = resolve(import.meta.dirname, '..');
const app = {
  www: join(built, 'www'),
  FreeTemplates: join(built, 'FreeTemplates'),
  resources: join(built, 'resources'),
};

async function addressToOpen(settings: Settings, port: number): Promise<string> {
  if (settings.network === 'loopback') return `http://127.0.0.1:${port}/`;
  const key = await openAccessKey(dataFolderAt(settings.dataFolder));
  return `https://${networkAddresses()[0] ?? '127.0.0.1'}:${port}/?key=${key}`;
}

async function start(): Promise<void> {
  const settings = readSettings(process.env);
  const host = await createHost(settings, app);
  await host.listen({ port: settings.port, host: settings.network === 'lan' ? '0.0.0.0' : '127.0.0.1' });
  const { port } = host.server.address() as AddressInfo;
  for (const signal of ['SIGINT', 'SIGTERM']) {
    process.once(signal, () => host.close().then(() => process.exit()));
  }
  console.log(`Lumenfold is ready: ${await addressToOpen(settings, port)}`);
}

start().catch((error: NodeJS.ErrnoException & { port?: number }) => {
  const isPortTaken = error.code === 'EADDRINUSE';
  console.error(isPortTaken ? `Port ${error.port} is in use. Set PORT to another one.` : error.message);
  process.exit(1);
});
