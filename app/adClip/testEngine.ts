import { type Layer, layerType, type Slot } from '../../phone/contract/adClip';
import { services } from '../../phone/page/services';

/** What the screen has asked the engine, and how to answer it. */
export interface Asked {
  values: unknown[];
  answer: (answer?: unknown) => void;
  fail: (reason: string) => void;
}

/** Puts an engine in place of the phone's that answers when the test says so. */
export function standInEngine() {
  const asked: Record<string, Asked[]> = {};
  const take = (name: string) => {
    asked[name] = [];
    return (values: unknown[], answer: Asked['answer'], fail: Asked['fail']) =>
      void asked[name]?.push({ values, answer, fail });
  };
  for (const code of [7036, 7037, 7040, 7042, 7043, 7045, 7046, 7048, 7049])
    services[`ADClipPlugin/${code}`] = take(String(code));
  services['UiHandler/createCopyThumbnail'] = take('copy');
  return {
    count: (name: string | number) => asked[name]?.length ?? 0,
    /** the last question of a kind, or the one of this number */
    asked: (name: string | number, at = -1): Asked => {
      const found = asked[name]?.at(at);
      if (!found) throw new Error(`Nobody has asked ${name}.`);
      return found;
    },
  };
}

const layer = (nLayerType: number, layerSourcePath: string): Layer => ({
  nLayerType,
  layerSourcePath,
  layerSourcePosition: { nWidth: 1920, nHeight: 1080, leftTopPosition: { xPos: 0, yPos: 0 } },
  textInformation: {
    nTextFontSize: 0,
    FillColor: '',
    TextColor: '',
    TextFontname: '',
    TextHAlign: '',
    TextVAlign: '',
    TextHTML: '',
  },
});

/** What the engine proposes for a list of photos. */
export const proposalFor = (photos: string[]): Slot[] =>
  photos.map((photo) => ({
    N_SLOT_TYPE: 0,
    N_LAYER_NUM: 2,
    thumbnailPath: photo,
    arrLayer: [layer(layerType.LAYER_IMAGE, photo), layer(layerType.LAYER_SEPARATOR, '')],
  }));
