import { mNetworkManager } from '../common/plugins/networkManager';

/** Waits for what comes of a talk with a display, and until its connection is closed: only then the next one may begin. */
export async function untilClosed<Answer>(talk: Promise<Answer>): Promise<Answer> {
  try {
    return await talk;
  } finally {
    await mNetworkManager.stopNetworkService().catch(() => {});
  }
}
