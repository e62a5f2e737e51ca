import { expect, test, vi } from 'vitest';
import { widgetInfo } from '../../../base/model/constants';
import { getWeatherJsonData } from './requests';

test('the weather service is asked for everything that widgets show, in metric units', async () => {
  const requests = new Set<string>();
  vi.stubGlobal('fetch', async (_address: string, { body }: { body: string }) => {
    const [, path, query] = JSON.parse(body);
    requests.add(`${path}?${new URLSearchParams(query)}`);
    return Response.json({ answer: null });
  });
  for (const type of [widgetInfo.WEATHER_HOUR, widgetInfo.WEATHER_WEEK])
    await getWeatherJsonData(170335, type, 'de-de');
  expect([...requests]).toEqual([
    'currentconditions/v1/170335.json?metric=true&details=true&getphotos=true&language=de-de',
    'locations/v1/170335.json?language=de-de',
    'forecasts/v1/daily/1day/170335?metric=true&details=true&language=de-de',
    'forecasts/v1/hourly/12hour/170335?metric=true&language=de-de',
    'forecasts/v1/daily/10day/170335?metric=true&details=true&language=de-de',
  ]);
});
