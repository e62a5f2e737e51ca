import type { OutsideService } from '../../../phone/contract/host';
import { plainQuestion } from './call';

/** Asks an outside service for a JSON document; the phone knows its address and its key. */
export const lookUp = plainQuestion<
  [service: OutsideService, path: string, query: Record<string, string>],
  unknown
>('OutsideServices', 'lookUp');
