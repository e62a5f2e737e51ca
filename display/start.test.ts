import { Server } from 'node:net';
import { expect, test, vi } from 'vitest';
import { testDisplay } from '../phone/host/displays/testDisplays';

test('where only 127.0.0.1 is set up, one display runs there, and the next one says how to add an address', async () => {
  const network = Server.prototype as { listen(port: number, address: string): Server };
  const { listen } = network;
  vi.spyOn(network, 'listen').mockImplementation(function (this: Server, port, address) {
    // No machine has the other one.
    return listen.call(this, port, address === '127.0.0.1' ? address : '192.0.2.1');
  });
  expect((await testDisplay()).address).toBe('127.0.0.1');
  await expect(testDisplay()).rejects.toThrow('sudo ifconfig lo0 alias 127.0.0.2');
});
