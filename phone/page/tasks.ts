import type { HostTask, HostTasks, TaskReport } from '../contract/tasks';

type Progress<Task extends HostTask> = Exclude<TaskReport<Task>, { answer: unknown } | { failure: string }>;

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
  heard: (report: Progress<Task>) => void = () => {},
): Promise<ReturnType<HostTasks[Task]>> {
  const response = await fetch(`/phone/task/${task}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(values),
    signal,
  });
  if (!response.ok || !response.body) throw new Error(`The phone answered ${response.status}.`);
  for await (const line of linesOf(response.body)) {
    const report: TaskReport<Task> = JSON.parse(line);
    if ('answer' in report) return report.answer;
    if ('failure' in report) throw new Error(report.failure);
    heard(report as Progress<Task>);
  }
  throw new Error('The phone broke off.');
}
