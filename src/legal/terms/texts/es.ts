/*
 * Supplies the Spanish terms of service as the same kind of array as the English one, with the
 * headings, paragraphs and lettered clauses of section 10 in the same order. A reader of either
 * language is therefore sent to the same clause by a reference such as 10.f. The prose is
 * translated in full, while the pages it points to come from the same entries of links, placed at
 * the matching points of each paragraph. Nothing is looked up from the English text at run time,
 * so a change of terms there reaches Spanish readers once it is also made here.
 */
import { center, links, strong, type Wording } from '../../wording';

export const es: Wording = [
  [center('CONDICIONES DEL SERVICIO DE KESTRAVEL')],
  [
    strong(
      'ATENCIÓN: LA SECCIÓN 10 LE OBLIGA A RESOLVER LAS CONTROVERSIAS CON NOSOTROS MEDIANTE ARBITRAJE INDIVIDUAL Y VINCULANTE. LIMITA LO QUE PUEDE SOLICITAR A UN TRIBUNAL Y EL PLAZO PARA RECLAMAR, Y EXCLUYE LAS ACCIONES COLECTIVAS.',
    ),
  ],
  [
    'Este contrato se celebra entre usted y Halvorn y sus filiales (en conjunto, «HVT» o «nosotros»). Regula Kestravel, nuestra tienda de aplicaciones para su dispositivo de almacenamiento, junto con el software, las páginas web y los servicios en línea asociados (los «Servicios»).',
  ],
  [
    strong(
      'AL ACEPTAR ESTE CONTRATO O USAR LOS SERVICIOS, USTED QUEDA VINCULADO POR ÉL Y POR LA DECLARACIÓN DE PRIVACIDAD DE HVT MENCIONADA EN LA SECCIÓN 5. SI NO ESTÁ DE ACUERDO, NO USE LOS SERVICIOS.',
    ),
  ],
  [
    'Podemos modificar este contrato. Le comunicaremos los cambios importantes antes de su entrada en vigor y, si sigue usando los Servicios, los acepta. Para usar los Servicios debe tener al menos 18 años o ser mayor de edad en su lugar de residencia.',
  ],
  [strong('1. USO DE LOS SERVICIOS Y SUS LÍMITES')],
  [
    'Mientras cumpla este contrato, le concedemos una licencia personal, limitada y no exclusiva para usar los Servicios con un dispositivo de almacenamiento nuestro que le pertenezca o al que se le haya invitado. Esta licencia es intransferible.',
  ],
  [
    'Los Servicios le permiten buscar, instalar y usar aplicaciones para su dispositivo de almacenamiento. Unas son nuestras y otras, de terceros. Una aplicación puede tener condiciones propias, que se aplican además de estas.',
  ],
  [
    'No podrá usar los Servicios para infringir la ley, vulnerar derechos de terceros, difundir software dañino ni acceder a un sistema sin autorización. No podrá perturbar, copiar o revender los Servicios ni someterlos a ingeniería inversa, salvo en la medida en que la ley lo permita expresamente.',
  ],
  [strong('2. DERECHOS RESERVADOS POR NOSOTROS Y NUESTROS LICENCIANTES')],
  [
    'Los Servicios se conceden bajo licencia, no se venden. Nosotros y nuestros licenciantes nos reservamos todos los derechos que este contrato no le otorgue expresamente. Sus archivos siguen siendo suyos.',
  ],
  [strong('3. DISPOSITIVOS DE OTROS FABRICANTES')],
  [
    'Para usar los Servicios puede necesitar un teléfono, un ordenador u otro dispositivo de otro fabricante. No respondemos de tales dispositivos ni garantizamos que los Servicios funcionen con todos ellos.',
  ],
  [strong('4. ACTUALIZACIONES')],
  [
    'Podemos actualizar los Servicios y las aplicaciones de su dispositivo de almacenamiento, incluso automáticamente y sin previo aviso. Una actualización puede añadir, modificar o suprimir funciones. Este contrato rige todas las actualizaciones.',
  ],
  [strong('5. REGISTRO, DATOS PERSONALES, PAGOS E IMPUESTOS')],
  [
    'Para usar los Servicios necesita una cuenta, cuyos datos debe mantener exactos. Recopilamos datos sobre su cuenta, su dispositivo y su uso de los Servicios según se describe en la ',
    strong('Declaración de privacidad de HVT'),
    ', que puede consultar en ',
    links.privacyStatement,
    '. Cuando activa una aplicación de un tercero, le comunicamos a este los datos que la aplicación necesita, según permite la ',
    strong('Declaración de privacidad de HVT'),
    '. El uso que ese tercero haga de los datos se rige por su propia política y no por la ',
    strong('Declaración de privacidad de HVT'),
    '.',
  ],
  [
    'Algunas aplicaciones son de pago. Los pagos los tramita un procesador externo conforme a sus propias condiciones. Las compras son definitivas, salvo que la ley o la oferta dispongan otra cosa.',
  ],
  [
    'Corren a su cargo los impuestos y tasas que graven sus compras y su uso de los Servicios, excepto los impuestos sobre nuestros ingresos.',
  ],
  [strong('6. SUS DATOS DE ACCESO')],
  [
    'Mantenga en secreto su nombre de usuario y su contraseña. Usted responde de lo que se haga con su cuenta. Avísenos de inmediato si cree que alguien la ha usado sin su autorización.',
  ],
  [strong('7. CONTENIDOS Y SERVICIOS DE TERCEROS')],
  [
    'Los Servicios pueden remitir a contenidos, aplicaciones y servicios de terceros, que no controlamos ni respaldamos. Atendemos las notificaciones de infracción y podemos cerrar las cuentas de los infractores reincidentes conforme a la ',
    strong('Política de derechos de autor de HVT'),
    ', que puede consultar en ',
    links.copyright,
    '.',
  ],
  [
    'Nosotros decidimos qué aplicaciones de terceros se ofrecen y podemos restringirlas o retirarlas en cualquier momento. No garantizamos que una aplicación siga disponible.',
  ],
  [strong('8. EXCLUSIÓN DE GARANTÍAS')],
  [
    'EN LA MEDIDA PERMITIDA POR LA LEY, LOS SERVICIOS SE PRESTAN «TAL CUAL» Y «SEGÚN DISPONIBILIDAD». NO OTORGAMOS GARANTÍA ALGUNA, EXPRESA NI IMPLÍCITA, INCLUIDAS LAS DE COMERCIABILIDAD, IDONEIDAD PARA UN FIN DETERMINADO O NO INFRACCIÓN.',
  ],
  [
    'NO GARANTIZAMOS QUE LOS SERVICIOS SEAN ININTERRUMPIDOS, SEGUROS NI ESTÉN LIBRES DE ERRORES. CONSERVE UNA COPIA APARTE DE SUS ARCHIVOS. LOS DERECHOS QUE LA LEY LE RECONOCE COMO CONSUMIDOR NO SE VEN AFECTADOS.',
  ],
  [strong('9. LIMITACIÓN DE RESPONSABILIDAD')],
  [
    'EN LA MEDIDA PERMITIDA POR LA LEY, NI NOSOTROS NI NUESTROS LICENCIANTES RESPONDEMOS DE DAÑOS INDIRECTOS, INCIDENTALES O CONSECUENTES, NI DE LA PÉRDIDA DE DATOS O EL LUCRO CESANTE, DERIVADOS DE LOS SERVICIOS.',
  ],
  [
    'NUESTRA RESPONSABILIDAD TOTAL SE LIMITA A LO QUE HAYA PAGADO POR LOS SERVICIOS EN LOS DOCE MESES ANTERIORES A LA RECLAMACIÓN, O A 25 DÓLARES ESTADOUNIDENSES SI ESTE IMPORTE ES MAYOR. NADA DE LO AQUÍ DISPUESTO LIMITA UNA RESPONSABILIDAD QUE LA LEY NO PERMITA LIMITAR.',
  ],
  [strong('10. CONTROVERSIAS Y ARBITRAJE')],
  [
    strong('a. Controversias.'),
    ' Se entiende por «Controversia» toda reclamación o desacuerdo entre usted y nosotros sobre los Servicios o este contrato, sea cual sea su fundamento jurídico. ',
    strong(
      'LAS RECLAMACIONES SOBRE LA VALIDEZ O LA INFRACCIÓN DE DERECHOS DE PROPIEDAD INTELECTUAL NO SON CONTROVERSIAS.',
    ),
  ],
  [
    strong('b. Notificación de una Controversia.'),
    ' Quien plantee una Controversia deberá escribir primero a la otra parte, indicando su nombre, su dirección, los hechos y su pretensión. Escriba a nuestro departamento jurídico a la dirección que figura en el embalaje del dispositivo. Ambas partes intentarán entonces resolver el asunto de forma amistosa durante 60 días.',
  ],
  [
    strong('c. Arbitraje vinculante.'),
    ' La Controversia que no se resuelva así será decidida por un árbitro neutral. ',
    strong('USTED Y NOSOTROS RENUNCIAMOS AL DERECHO A QUE UN JUEZ O UN JURADO DECIDA UNA CONTROVERSIA.'),
    ' El laudo es firme y cualquier tribunal competente podrá ejecutarlo.',
  ],
  [
    strong('d. Reclamaciones de escasa cuantía.'),
    ' Como alternativa, puede someter la Controversia al tribunal de escasa cuantía de su lugar de residencia, si cumple sus requisitos.',
  ],
  [
    strong(
      'e. PLAZO. EN LA MEDIDA PERMITIDA POR LA LEY, TODA RECLAMACIÓN DEBE PRESENTARSE EN EL PLAZO DE UN AÑO DESDE EL DÍA EN QUE PUDO PRESENTARSE POR PRIMERA VEZ. TRANSCURRIDO ESE PLAZO, PRESCRIBE.',
    ),
  ],
  [
    strong(
      'f. EXCLUSIÓN DE ACCIONES COLECTIVAS. CADA CONTROVERSIA SE DECIDE INDIVIDUALMENTE. NI USTED NI NOSOTROS PODEMOS INICIAR UNA ACCIÓN O UN ARBITRAJE COLECTIVO O DE REPRESENTACIÓN NI ADHERIRNOS A ELLOS.',
    ),
  ],
  [
    strong('g. Reglamento y procedimiento.'),
    ' El arbitraje se rige por el reglamento de consumo de la institución arbitral, publicado en ',
    links.arbitration,
    ' y aplicable en cuanto sea compatible con esta sección.',
  ],
  [
    strong('h. Inicio del arbitraje.'),
    ' Cumplimente la solicitud de arbitraje disponible en ',
    links.arbitration,
    '. Envíenos una copia y remita otra a la oficina de la institución indicada en ',
    links.arbitration,
    ' (con la tasa de presentación).',
  ],
  [
    strong('i. Audiencias.'),
    ' La audiencia se celebra por teléfono o videoconferencia, o en persona cerca de su domicilio si el árbitro lo considera necesario. Las partes pueden acordar que se decida solo a la vista de los documentos.',
  ],
  [
    strong('j. Costes.'),
    ' Pagamos los honorarios de la institución y del árbitro y le reembolsamos la tasa de presentación, salvo que el árbitro considere temeraria su reclamación.',
  ],
  [
    strong('k. Laudo superior a nuestra última oferta.'),
    ' Si el árbitro le concede más que nuestra última oferta escrita, le pagaremos el importe del laudo o 1000 dólares estadounidenses, si esta cifra es mayor.',
  ],
  [
    strong('l. Honorarios de abogado.'),
    ' En el caso de la sección 10.k, pagaremos también sus honorarios de abogado razonables. No le reclamaremos los nuestros, salvo que el árbitro considere temeraria su reclamación.',
  ],
  [
    strong('m. Exclusión voluntaria.'),
    ' Puede excluirse de esta sección escribiéndonos en los 30 días siguientes a su primera aceptación del contrato. El resto del contrato seguirá entonces en vigor.',
  ],
  [
    strong('n. Divisibilidad.'),
    ' Si la sección 10.f no fuera exigible para una Controversia, esta la decidirá un tribunal. Si no fuera exigible otra parte de esta sección, el resto seguirá siendo aplicable.',
  ],
  [strong('11. USUARIOS DEL SECTOR PÚBLICO')],
  [
    'Los Servicios son software comercial desarrollado con fondos privados. Los organismos del Gobierno de los Estados Unidos, y de cualquier otro, solo adquieren los derechos que este contrato otorga a todo usuario.',
  ],
  [strong('12. CONTROL DE EXPORTACIONES')],
  [
    'Debe cumplir las leyes de exportación y sanciones aplicables a los Servicios. No podrá usarlos en un país, ni transmitirlos a un país o a una persona, cuando dichas leyes lo prohíban.',
  ],
  [strong('13. INDEMNIZACIÓN')],
  [
    'En la medida permitida por la ley, nos indemnizará por las reclamaciones de terceros, incluidos los gastos legales razonables, que se deriven de su incumplimiento de este contrato o de la ley al usar los Servicios.',
  ],
  [strong('14. RESOLUCIÓN')],
  [
    'Puede resolver este contrato en cualquier momento desactivando sus aplicaciones y dejando de usar los Servicios. Podemos suspender o cancelar su acceso si incumple el contrato o si dejamos de prestar los Servicios.',
  ],
  [
    'Al terminar el contrato, se extingue también su licencia. Las secciones 2, 5, 8 a 10, 13, 14 y 17 seguirán siendo aplicables.',
  ],
  [strong('15. COMPONENTES DE CÓDIGO ABIERTO')],
  [
    'Los Servicios contienen software de código abierto sujeto a sus propias licencias. Cuando una de ellas le otorgue más derechos que este contrato, prevalecerá esa licencia.',
  ],
  [strong('16. ASISTENCIA Y COMENTARIOS')],
  [
    'Encontrará ayuda sobre los Servicios en ',
    links.support,
    '. Para una aplicación de un tercero, diríjase a él. Podemos usar libremente y sin contraprestación las ideas y los comentarios que nos envíe.',
  ],
  [strong('17. DISPOSICIONES GENERALES')],
  [
    'Este contrato constituye el acuerdo íntegro entre usted y nosotros sobre los Servicios. Si una parte no fuera exigible, el resto seguirá en vigor. No ejercer un derecho no implica que renunciemos a él. Usted no puede ceder este contrato; nosotros podemos cederlo a un sucesor. Se rige por la ley del lugar de nuestro domicilio social, sin privarle de la protección de las normas imperativas de su lugar de residencia.',
  ],
  ['Última actualización: julio de 2018'],
];
