import { startWeather } from './service';

const port = Number(process.env.PORT || 8440);

/** Returns the command that starts the app with a setting. The Windows Command Prompt has its own syntax for that. */
const startWith = (setting: string) =>
  process.platform === 'win32' ? `set "${setting}" && npm start` : `${setting} npm start`;

startWeather(port, console.log).then(
  ({ address }) =>
    console.log(`Ready. Start Lumenfold with: ${startWith(`LUMENFOLD_WEATHER_ADDRESS=${address}`)}`),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
