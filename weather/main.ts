import { startWeather } from './service';

const port = Number(process.env.PORT || 8440);

/** Returns the command that starts the app with a setting. On Windows, it also works in PowerShell. */
const startWith = (setting: string) =>
  process.platform === 'win32' ? `cmd /c "set ${setting}&& npm start"` : `${setting} npm start`;

startWeather(port, console.log).then(
  ({ address }) =>
    console.log(`Ready. Start Lumenfold with: ${startWith(`LUMENFOLD_WEATHER_ADDRESS=${address}`)}`),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
