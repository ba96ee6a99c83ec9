// Takes the files that another app shares with the installed page, and opens the page on them. It answers only for
// this folder, so no other request of the app passes through it.

async function receive(request) {
  const id = crypto.randomUUID();
  const cache = await caches.open(`shared-${id}`);
  const files = (await request.formData()).getAll('files').filter((file) => file instanceof File);
  for (const [index, file] of files.entries()) {
    const headers = { 'content-type': file.type, 'x-name': encodeURIComponent(file.name) };
    await cache.put(`/share/${index}`, new Response(file, { headers }));
  }
  return Response.redirect(`/?shared=${id}`, 303);
}

addEventListener('fetch', (event) => {
  if (event.request.method === 'POST') event.respondWith(receive(event.request));
});
