import { showFailure } from './toast';

/** What is being stored while the user goes on. Each promise resolves to whether that has succeeded. */
const running = new Set<Promise<boolean>>();

/**
 * For changes that are stored while the user goes on. Other screens open only when the work is done, because leaving the
 * page would cancel it. If it fails, the user is told. Resolves in any case.
 */
export async function storeMeanwhile(work: Promise<unknown>, functionName: string): Promise<void> {
  const failed = (error: Error) => {
    showFailure(error, functionName);
    return false;
  };
  const result = work.then(() => true, failed);
  running.add(result);
  await result;
  running.delete(result);
}

export const isStoring = () => running.size > 0;

/** Waits until everything is stored, and returns whether that has succeeded. */
export const everythingStored = async () => (await Promise.all(running)).every(Boolean);
