/** The address of a file that came with the app, such as "img/logo.svg". */
export const resourceAddress = (name: string) => `${import.meta.env.BASE_URL}resource/${name}`;

/** Reads a file of data that came with the app. */
export async function readResource<Content>(name: string): Promise<Content> {
  const answer = await fetch(resourceAddress(name));
  if (!answer.ok) throw new Error(`${name}: ${answer.status}`);
  return answer.json();
}
