import { expect, test } from 'vitest';
import { processorTime } from '../../../scripts/processorTime';
import { readAnnouncements } from './announcements';

/** Returns a reference to an earlier name in a message. */
const nameAt = (place: number) => String.fromCharCode(0xc0 + (place >> 8), place % 256);
const record = (name: string, type: string, data: string) =>
  `${name}\0${type}\0\x01\0\0\0\x78${String.fromCharCode(data.length >> 8, data.length % 256)}${data}`;

test('100 displays are found in a message that is made to take long', () => {
  // Each name refers to the one before it. All other records have the last of these names.
  const service = '\x0A_lumenfold\x04_tcp\x05local\0';
  const start = 12 + service.length + 10;
  const places = Array.from({ length: 8000 }, (_, index) => start + 2 * index);
  const chain = `\0\0${places.slice(0, -1).map(nameAt).join('')}`;
  const last = nameAt(places.at(-1) ?? 0);
  const addresses = Array.from({ length: 100 }, (_, index) => `192.168.1.${index + 1}`);
  const records = [
    record(service, '\x0A', chain),
    ...Array(3000).fill(record(last, '\x0C', last)),
    ...addresses.map((address) => {
      const entry = `address=${address}`;
      return record(`\x07Display${last}`, '\x10', `${String.fromCharCode(entry.length)}${entry}\x08secure=1`);
    }),
  ];
  const count = String.fromCharCode(records.length >> 8, records.length % 256);
  const message = Buffer.from(`\0\0\x84\0\0\0${count}\0\0\0\0${records.join('')}`, 'latin1');

  const readOften = () => {
    for (let times = 0; times < 100; times++) {
      const found = [...readAnnouncements(message)];
      expect(found.map((announcement) => announcement.get('address'))).toEqual(addresses);
    }
  };
  expect(processorTime(readOften)).toBeLessThan(20_000);
});
