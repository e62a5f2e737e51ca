import type { Entry, SqlValue, Statement } from '../../phone/contract/databases';
import { transaction } from './plugins/databases';
import { getObj, setObj } from './webStorage';

export const statement = (sql: string, ...values: SqlValue[]): Statement => ({ sql, values });

/** A row that always stands in its table, by its columns. */
type Seed = Record<string, SqlValue> & { id: number };

interface Table<Row> {
  database: string;
  /** creates it where it isn't there yet */
  create: string;
  /** The rows that it begins with. One that is missing is added, by its id; one that was changed stays as it is. */
  seeds?: { table: string; rows: Seed[] };
  /** reads all that is mirrored */
  select: string | (() => Statement);
  /** The copy: an entry of the session's store, or of the lasting one, with the rows under a name of their own. */
  key: string;
  list: string;
  isLasting?: true;
  /** what the screens know a row as */
  read?(row: Row): Row;
  /** hears of the rows before the screens see them */
  mirrors?(rows: Row[]): void;
}

/** A table of a local database whose rows are also kept where screens can read them without waiting. */
export interface MirroredTable<Row> {
  rows(): Row[];
  /** Changes the table and mirrors it, both in the one transaction. Without changes it is read anew. */
  change(...changes: Statement[]): Promise<void>;
  /** Changes that the host makes together with something else; the table is to be read anew then. */
  entry(...changes: Statement[]): TableEntry;
}

export interface TableEntry extends Entry {
  readAnew: () => Promise<void>;
}

function seeding(table: string, seed: Seed): Statement {
  const columns = Object.keys(seed);
  const places = columns.map(() => '?');
  return statement(
    `INSERT INTO ${table} (${columns}) VALUES (${places}) ON CONFLICT (id) DO NOTHING`,
    ...Object.values(seed),
  );
}

export function mirroredTable<Row>(table: Table<Row>): MirroredTable<Row> {
  const { database, key, list, seeds, read = (row) => row } = table;
  const beginning = [
    statement(table.create),
    ...(seeds?.rows.map((seed) => seeding(seeds.table, seed)) ?? []),
  ];
  const store = () => (table.isLasting ? localStorage : sessionStorage);
  const select = () => (typeof table.select === 'string' ? statement(table.select) : table.select());
  const change = async (...changes: Statement[]) => {
    const results = await transaction(database, [...beginning, ...changes, select()]);
    const rows = ((results.at(-1)?.rows ?? []) as Row[]).map(read);
    table.mirrors?.(rows);
    setObj(store(), key, { [list]: rows });
  };
  return {
    rows: () => getObj<Record<string, Row[]>>(store(), key)?.[list] ?? [],
    change,
    entry: (...changes) => ({
      database,
      statements: [...beginning, ...changes],
      readAnew: () => change(),
    }),
  };
}
