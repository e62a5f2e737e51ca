export type SqlValue = string | number | null;

/** One statement with its bound values, one for each `?`. */
export interface Statement {
  sql: string;
  values: SqlValue[];
}

export interface StatementResult {
  /** what a SELECT found; empty for any other statement */
  rows: Record<string, SqlValue>[];
  /** the id of the row that an INSERT added last, else 0 */
  insertId: number;
  rowsChanged: number;
}

/** What someone else is to write into a database. */
export interface Entry {
  database: string;
  statements: Statement[];
}
