import type { HostTask, HostTasks, TaskProgress, TaskReport } from '../contract/tasks';
import { askOnce, jsonOf } from './host';

/** The lines of a stream, each as soon as it is whole. */
async function* linesOf(stream: ReadableStream<Uint8Array>): AsyncGenerator<string> {
  const reader = stream
    .pipeThrough(new TextDecoderStream() as never)
    .getReader() as ReadableStreamDefaultReader<string>;
  let rest = '';
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return;
    const lines = (rest + value).split('\n');
    rest = lines.pop() ?? '';
    yield* lines;
  }
}

/**
 * Has the host do some longer work, and hears how it goes. A failure is an error whose message is the code that
 * displays and the phone report.
 */
export async function runTask<Task extends HostTask>(
  task: Task,
  values: Parameters<HostTasks[Task]>,
  signal: AbortSignal,
  heard: (report: TaskProgress) => void = () => {},
): Promise<ReturnType<HostTasks[Task]>> {
  const request = { ...jsonOf(values), signal };
  const { body } = await askOnce(`/phone/task/${task}`, request, async (response) => response);
  for await (const line of linesOf(body as ReadableStream)) {
    const report: TaskReport<Task> = JSON.parse(line);
    if ('answer' in report) return report.answer;
    if ('failure' in report) throw new Error(report.failure);
    heard(report);
  }
  throw new Error('The phone broke off.');
}
