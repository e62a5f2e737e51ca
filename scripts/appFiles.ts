import { existsSync } from 'node:fs';
import { copyFile, cp, mkdir } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import sharp from 'sharp';
import type { HtmlTagDescriptor, Plugin } from 'vite';
import { fonts } from './fonts.mjs';

const root = resolve(import.meta.dirname, '..');
const fontPackages = resolve(root, 'node_modules/@expo-google-fonts');

const headTags: HtmlTagDescriptor[] = [
  {
    tag: 'meta',
    attrs: { name: 'viewport', content: 'width=device-width, initial-scale=1, viewport-fit=cover' },
  },
  { tag: 'meta', attrs: { name: 'theme-color', content: '#17343b' } },
  { tag: 'link', attrs: { rel: 'icon', href: '/www/resource/img/logo.svg', type: 'image/svg+xml' } },
  { tag: 'link', attrs: { rel: 'apple-touch-icon', href: '/www/icon-192.png' } },
  { tag: 'link', attrs: { rel: 'manifest', href: '/manifest.webmanifest', crossorigin: 'use-credentials' } },
  { tag: 'link', attrs: { rel: 'preload', href: '/phone/facts', as: 'fetch', crossorigin: true } },
].map((tag) => ({ ...tag, injectTo: 'head-prepend' }));

/** What the screens' pages share, and the files that they ask for by name while they run. */
export function appFiles(): Plugin {
  return {
    name: 'app-files',

    async buildStart() {
      await mkdir(resolve(root, 'app/font'), { recursive: true });
      for (const [family, source] of Object.entries(fonts)) {
        const file = resolve(root, `app/font/${family}.ttf`);
        if (!existsSync(file)) await copyFile(resolve(fontPackages, source), file);
      }
    },

    transformIndexHtml: () => headTags,

    async writeBundle({ dir = '' }) {
      for (const folder of [
        'font',
        'resource/img',
        'resource/audio',
        'resource/video',
        'resource/JSON',
        'resource/XML',
      ]) {
        const source = resolve(root, 'app', folder);
        if (existsSync(source)) await cp(source, resolve(dir, folder), { recursive: true });
      }
      await mkdir(resolve(dir, 'font/licences'), { recursive: true });
      for (const name of new Set(Object.values(fonts).map((source) => dirname(dirname(source)))))
        await copyFile(
          resolve(fontPackages, name, 'LICENSE_FONT'),
          resolve(dir, `font/licences/${name}.txt`),
        );
      const templates = resolve(root, 'FreeTemplates');
      if (existsSync(templates)) await cp(templates, resolve(dir, '../FreeTemplates'), { recursive: true });
      for (const size of [192, 512]) {
        const logo = sharp(resolve(root, 'app/resource/img/logo.svg'));
        await logo
          .resize(size)
          .png()
          .toFile(resolve(dir, `icon-${size}.png`));
      }
    },
  };
}
