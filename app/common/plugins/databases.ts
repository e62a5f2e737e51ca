import type { Statement, StatementResult } from '../../../phone/contract/databases';
import { plainQuestion } from './call';

/** Runs statements as one transaction; those of one database run in the order in which they were issued. */
export const transaction = plainQuestion<[database: string, statements: Statement[]], StatementResult[]>(
  'Databases',
  'transaction',
);
